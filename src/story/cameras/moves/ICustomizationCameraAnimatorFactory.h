// Moves the camera of a place while the player chooses something there, or while a view needs room.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct IObjectId;

enum class ShiftCameraAnimatorMode { Snap, Smooth };  // the first time it jumps, or it never does
enum class SnapToFirst { No, Yes };

// Keeps the middle of the scene in what the view leaves free, until it is released. Its end alone
// moves nothing: when the program ends, the camera may have gone before.
struct IShiftCameraAnimator {
    virtual ~IShiftCameraAnimator() = default;
    virtual void Release() = 0;             // back at once; it moves nothing any more
    virtual Routine AnimatedRelease() = 0;  // back smoothly; keep the animator until it has ended
};

// Flies to what can be chosen. Its end gives the camera back.
struct ICustomizationCameraAnimator {
    virtual ~ICustomizationCameraAnimator() = default;
    virtual void AnimateToCustomizable(const IObjectId& customizable) = 0;
    virtual void AnimateToInitial() = 0;
    virtual void Release() = 0;  // back at once
    virtual bool IsAnimating() const = 0;
};

struct ICustomizationCameraAnimatorFactory {
    virtual ~ICustomizationCameraAnimatorFactory() = default;
    virtual std::unique_ptr<ICustomizationCameraAnimator> Create(SnapToFirst snapToFirst) = 0;
    virtual std::unique_ptr<IShiftCameraAnimator> CreateShift(ShiftCameraAnimatorMode mode) = 0;
};
