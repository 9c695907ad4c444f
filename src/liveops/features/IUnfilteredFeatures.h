// The runs of a type that are on now, and those in the player's document, even if this device can't
// play them yet. For code that prepares what runs need.
#pragma once
#include "FeatureTypeData.h"

struct IFeatureTypeHandler;

struct IUnfilteredFeatures {
    virtual ~IUnfilteredFeatures() = default;
    virtual std::vector<FeatureData> GetAllFeaturesForHandler(const IFeatureTypeHandler&) const = 0;
    // Leaves out runs that are over for this player.
    virtual std::vector<FeatureData> GetAvailableFeaturesForHandler(
        const IFeatureTypeHandler&) const = 0;
    virtual std::vector<ActivatedFeature> GetActiveFeaturesForHandler(
        const IFeatureTypeHandler&) const = 0;
};
