// Forwards the events of all cameras of the story.
#pragma once
#include "ILumoraCamera.h"

#include <vector>

struct ICameraEventsRegistry {
    virtual ~ICameraEventsRegistry() = default;
    Event<int, Camera&> CameraAppliedLayerMask;
    virtual const std::vector<ICameraEvents*>& Cameras() const = 0;
    virtual void RegisterCamera(ICameraEvents& cameraEvents) = 0;
};
