#pragma once
#include "IChooseCustomizationCameraAnimator.h"

class ChooseCustomizationCameraAnimator final : public IChooseCustomizationCameraAnimator {
public:
    explicit ChooseCustomizationCameraAnimator(std::unique_ptr<ICustomizationCameraAnimator> camera)
        : camera_(std::move(camera)) {}

    void Release() override { camera_.reset(); }
    Routine ReturnToStartingPosition() override {
        if (camera_) camera_->AnimateToInitial();
        while (IsAnimating()) co_yield NextStep;
    }
    bool IsAnimating() const override { return camera_ && camera_->IsAnimating(); }

private:
    std::unique_ptr<ICustomizationCameraAnimator> camera_;  // its end gives the camera back
};

class ChooseCustomizationCameraAnimatorFactory final
    : public IChooseCustomizationCameraAnimatorFactory {
public:
    explicit ChooseCustomizationCameraAnimatorFactory(
        ICustomizationCameraAnimatorFactory& customizationCameraAnimatorFactory)
        : cameraAnimators_(customizationCameraAnimatorFactory) {}

    std::shared_ptr<IChooseCustomizationCameraAnimator> Create(SnapToFirst snapToFirst) override {
        auto animator = std::make_shared<ChooseCustomizationCameraAnimator>(
            cameraAnimators_.Create(snapToFirst));
        CameraAnimatorCreated.Raise(animator);
        return animator;
    }
    std::unique_ptr<IShiftCameraAnimator> CreateShiftAnimator(
        ShiftCameraAnimatorMode mode) override {
        return cameraAnimators_.CreateShift(mode);
    }

private:
    ICustomizationCameraAnimatorFactory& cameraAnimators_;
};
