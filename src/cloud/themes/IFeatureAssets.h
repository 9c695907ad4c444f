// The art of a feature, which may have to be fetched first.
#pragma once

struct IFeatureAssetsAvailability {
    virtual ~IFeatureAssetsAvailability() = default;
    virtual bool AreAssetsAvailable() const = 0;
};

// The model is a class that belongs to the feature, derived from FeatureAssetModel. Ask for it each
// time, because each theme has a model of its own, and so has a newer version of the same theme.
template <class Model> struct IFeatureAssets : IFeatureAssetsAvailability {
    virtual Model& GetAssetModel() = 0;  // only if the assets are available
};
