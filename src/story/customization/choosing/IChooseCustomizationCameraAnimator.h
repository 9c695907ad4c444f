// Moves the camera to whatever the player is about to change.
#pragma once
#include "foundation/events/event.h"
#include "story/cameras/moves/ICustomizationCameraAnimatorFactory.h"

struct IChooseCustomizationCameraAnimator {
    virtual ~IChooseCustomizationCameraAnimator() = default;
    virtual void Release() = 0;  // moves the camera back at once
    virtual Routine ReturnToStartingPosition() = 0;
    virtual bool IsAnimating() const = 0;
};

struct IChooseCustomizationCameraAnimatorFactory {
    virtual ~IChooseCustomizationCameraAnimatorFactory() = default;
    Event<std::shared_ptr<const IChooseCustomizationCameraAnimator>> CameraAnimatorCreated;

    virtual std::shared_ptr<IChooseCustomizationCameraAnimator> Create(SnapToFirst snapToFirst) = 0;
    virtual std::unique_ptr<IShiftCameraAnimator> CreateShiftAnimator(
        ShiftCameraAnimatorMode mode) = 0;
};
