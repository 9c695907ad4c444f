// The live features that the player takes part in.
#pragma once
#include "foundation/events/event.h"

struct ActivatedFeatureInstanceData;

struct IFeatureManager {
    virtual ~IFeatureManager() = default;
    Event<> OnFeatureListUpdated;
    Event<const ActivatedFeatureInstanceData&> OnFeatureActivated, OnFeatureDeactivated;
};
