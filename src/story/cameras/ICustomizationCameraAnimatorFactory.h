// Moves the camera of a place while something in front of it needs room.
#pragma once
#include <memory>

enum class ShiftCameraAnimatorMode { Snap, Smooth };

// Keeps the middle of the scene in what the view leaves free. Its end gives the camera back.
struct IShiftCameraAnimator {
    virtual ~IShiftCameraAnimator() = default;
};

struct ICustomizationCameraAnimatorFactory {
    virtual ~ICustomizationCameraAnimatorFactory() = default;
    virtual std::unique_ptr<IShiftCameraAnimator> CreateShift(ShiftCameraAnimatorMode mode) = 0;
};
