// Live features come and go.
#pragma once
#include "foundation/events/event.h"

struct ActivatedFeatureInstanceData;

struct IFeatureEvents {
    virtual ~IFeatureEvents() = default;
    Event<> OnFeatureListUpdated;  // the service has sent its calendar
    Event<ActivatedFeatureInstanceData&> OnFeatureActivated, OnFeatureDeactivated;
    // Another device has brought and ended some, or a clock has been set right. They aren't told
    // one by one.
    Event<> OnFeaturesSynced;
};
