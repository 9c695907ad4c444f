// Leads the camera to what the player is about to choose.
#pragma once
#include "foundation/events/event.h"

#include <memory>

struct IChooseCustomizationCameraAnimator {
    virtual ~IChooseCustomizationCameraAnimator() = default;
    virtual bool IsAnimating() const = 0;
};

struct IChooseCustomizationCameraAnimatorFactory {
    virtual ~IChooseCustomizationCameraAnimatorFactory() = default;
    Event<std::shared_ptr<const IChooseCustomizationCameraAnimator>> CameraAnimatorCreated;
};
