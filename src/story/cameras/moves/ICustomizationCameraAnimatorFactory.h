// Moves the camera of a place while the player chooses something there, or while a view needs room.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct IObjectId;

enum class ShiftCameraAnimatorMode { Snap, Smooth };  // Snap: jumps at the start and at the end
enum class SnapToFirst { No, Yes };

// Keeps the middle of the scene in the part that the view leaves free, until Release is called. The
// destructor doesn't move the camera, which may already be gone when the program ends.
struct IShiftCameraAnimator {
    virtual ~IShiftCameraAnimator() = default;
    virtual void Release() = 0;             // moves back at once, and does nothing from then on
    virtual Routine AnimatedRelease() = 0;  // moves back smoothly; keep the animator meanwhile
};

// Flies to things that the player can customize. The destructor puts the camera back.
struct ICustomizationCameraAnimator {
    virtual ~ICustomizationCameraAnimator() = default;
    virtual void AnimateToCustomizable(const IObjectId& customizable) = 0;
    virtual void AnimateToInitial() = 0;
    virtual void Release() = 0;  // puts the camera back at once
    virtual bool IsAnimating() const = 0;
};

struct ICustomizationCameraAnimatorFactory {
    virtual ~ICustomizationCameraAnimatorFactory() = default;
    virtual std::unique_ptr<ICustomizationCameraAnimator> Create(SnapToFirst snapToFirst) = 0;
    virtual std::unique_ptr<IShiftCameraAnimator> CreateShift(ShiftCameraAnimatorMode mode) = 0;
};
