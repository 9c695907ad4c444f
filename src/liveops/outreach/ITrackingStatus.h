// Whether the player lets other programs follow them.
#pragma once
#include "foundation/events/event.h"
#include "persistence/device/ISystemInfo.h"

struct ITrackingStatus {
    virtual ~ITrackingStatus() = default;
    Event<TrackingAuthorizationStatus> OnStatusChanged;
    virtual TrackingAuthorizationStatus GetStatus() const = 0;
};

// Stands in until somebody asks the player.
struct NoTracking : ITrackingStatus {
    TrackingAuthorizationStatus GetStatus() const override {
        return TrackingAuthorizationStatus::NotSupported;
    }
};
