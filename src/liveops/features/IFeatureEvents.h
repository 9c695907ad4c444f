// Live features come and go.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/events/event.h"

#include <functional>

struct ActivatedFeatureInstanceData;
struct FeatureData;

using FeaturePrizes = std::vector<GameItemsDistributionPackage>;
// What nobody has paid of a run that is gone. Whoever asks says how to find out what can be taken
// in the active run: for that moment it's the active one again. With that it is over on all
// devices.
using GetRestOfFeature = std::function<FeaturePrizes(const std::function<FeaturePrizes()>&)>;

struct IFeatureEvents {
    virtual ~IFeatureEvents() = default;
    Event<> OnFeatureListUpdated;  // the service has sent its calendar
    Event<ActivatedFeatureInstanceData&> OnFeatureActivated, OnFeatureDeactivated;
    // Another device has brought and ended some, or a clock has been set right. They aren't told
    // one by one.
    Event<> OnFeaturesSynced;
    // A merge has dropped a run for good: another device has ended it, or begun the next one,
    // perhaps before it had heard of all that was reached. What is paid now is saved with the
    // merge.
    Event<const FeatureData&, const GetRestOfFeature&> OnFeatureDropped;
};
