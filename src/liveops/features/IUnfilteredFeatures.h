// What the calendar and the player's document hold of a type, whether this program can play it now
// or not: for those who prepare what it needs.
#pragma once
#include "FeatureTypeData.h"

struct IFeatureTypeHandler;

struct IUnfilteredFeatures {
    virtual ~IUnfilteredFeatures() = default;
    virtual std::vector<FeatureData> GetAllFeaturesForHandler(const IFeatureTypeHandler&) const = 0;
    // Without those that are over for this player.
    virtual std::vector<FeatureData> GetAvailableFeaturesForHandler(
        const IFeatureTypeHandler&) const = 0;
    virtual std::vector<ActivatedFeature> GetActiveFeaturesForHandler(
        const IFeatureTypeHandler&) const = 0;
};
