#pragma once
#include "IChooseCustomizationCameraAnimator.h"
#include "IChooseCustomizationFlowEvents.h"

// Follows all choices that are made while it exists, not only one.
class ChooseCustomizationCameraAnimator final : public IChooseCustomizationCameraAnimator {
public:
    ChooseCustomizationCameraAnimator(
        IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents,
        std::unique_ptr<ICustomizationCameraAnimator> customizationCameraAnimator);

    void Release() override;
    Routine ReturnToStartingPosition() override;
    bool IsAnimating() const override { return camera_ && camera_->IsAnimating(); }

private:
    std::unique_ptr<ICustomizationCameraAnimator> camera_;  // puts the camera back when destroyed
    Connection customizableChanged_, flowEnded_;
};

class ChooseCustomizationCameraAnimatorFactory final
    : public IChooseCustomizationCameraAnimatorFactory {
public:
    ChooseCustomizationCameraAnimatorFactory(
        IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents,
        ICustomizationCameraAnimatorFactory& customizationCameraAnimatorFactory)
        : events_(chooseCustomizationFlowEvents),
          cameraAnimators_(customizationCameraAnimatorFactory) {}

    std::shared_ptr<IChooseCustomizationCameraAnimator> Create(SnapToFirst snapToFirst) override;
    std::unique_ptr<IShiftCameraAnimator> CreateShiftAnimator(
        ShiftCameraAnimatorMode mode) override {
        return cameraAnimators_.CreateShift(mode);
    }

private:
    IChooseCustomizationFlowEvents& events_;
    ICustomizationCameraAnimatorFactory& cameraAnimators_;
};
