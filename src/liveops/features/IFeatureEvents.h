// Events about live features that begin, end and change.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/events/event.h"

#include <functional>

struct ActivatedFeatureInstanceData;
struct FeatureData;

using FeaturePrizes = std::vector<GameItemsDistributionPackage>;
// Returns what an ended run still owes the player. Pass a function that lists the unpaid prizes of
// the active run: the ended run is made active while it executes. After this call, the run is over
// on all devices, unless this device lacks its metadata.
using UnpaidPrizesGetter = std::function<FeaturePrizes(const std::function<FeaturePrizes()>&)>;

struct IFeatureEvents {
    virtual ~IFeatureEvents() = default;
    Event<> OnFeatureListUpdated;  // the service has sent its calendar
    // OnFeatureActivated is raised before SetupFeatureInstance has prepared the run's state. If you
    // need the state, listen to IFeatureActivation::FeatureActivated.
    Event<ActivatedFeatureInstanceData&> OnFeatureActivated, OnFeatureDeactivated;
    // Runs may have begun or ended because of another device, or because the clock was corrected.
    // There are no separate events for these.
    Event<> OnFeaturesSynced;
    // A merge has dropped a run for good, because one device has ended it or begun the next one.
    // That device may not have known all that the player reached on the other one. Pay the rest at
    // once, so that it's saved together with the merge.
    Event<const FeatureData&, const UnpaidPrizesGetter&> OnFeatureDropped;
};
