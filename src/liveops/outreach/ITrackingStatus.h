// Whether the player allows tracking by other companies.
#pragma once
#include "foundation/events/event.h"
#include "persistence/device/ISystemInfo.h"

struct ITrackingStatus {
    virtual ~ITrackingStatus() = default;
    Event<TrackingAuthorizationStatus> OnStatusChanged;  // the player has answered
    virtual TrackingAuthorizationStatus GetTrackingAuthorizationStatus() const = 0;
};
