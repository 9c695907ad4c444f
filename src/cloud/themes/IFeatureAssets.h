// The art of a feature, which may have to be fetched first.
#pragma once

struct IFeatureAssetsAvailability {
    virtual ~IFeatureAssetsAvailability() = default;
    virtual bool AreAssetsAvailable() const = 0;
};

// The model is a class of the feature's own, derived from FeatureAssetModel. Ask for it each time:
// another theme and a newer version of this one bring another.
template <class Model> struct IFeatureAssets : IFeatureAssetsAvailability {
    virtual Model& GetAssetModel() = 0;  // only when it's available
};
