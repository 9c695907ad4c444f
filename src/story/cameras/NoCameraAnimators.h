// Stands in until places have a camera that moves.
#pragma once
#include "ICustomizationCameraAnimatorFactory.h"

struct NoCameraAnimators : ICustomizationCameraAnimatorFactory {
    std::unique_ptr<ICustomizationCameraAnimator> Create(SnapToFirst) override { return nullptr; }
    std::unique_ptr<IShiftCameraAnimator> CreateShift(ShiftCameraAnimatorMode) override {
        return nullptr;
    }
};
