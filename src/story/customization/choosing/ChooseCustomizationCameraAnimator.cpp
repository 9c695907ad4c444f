#include "ChooseCustomizationCameraAnimator.h"

#include "story/customization/core/ICustomizable.h"

ChooseCustomizationCameraAnimator::ChooseCustomizationCameraAnimator(
    IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents,
    std::unique_ptr<ICustomizationCameraAnimator> customizationCameraAnimator)
    : camera_(std::move(customizationCameraAnimator)),
      customizableChanged_(chooseCustomizationFlowEvents.CustomizableChanged.Connect(
          [this](const SharedCustomizable& one) { camera_->AnimateToCustomizable(*one); })),
      flowEnded_(chooseCustomizationFlowEvents.FlowEnded.Connect(
          [this](const auto&...) { camera_->AnimateToInitial(); })) {}

void ChooseCustomizationCameraAnimator::Release() {
    customizableChanged_ = {};
    flowEnded_ = {};
    camera_.reset();
}

Routine ChooseCustomizationCameraAnimator::ReturnToStartingPosition() {
    if (camera_) camera_->AnimateToInitial();
    while (IsAnimating()) co_yield NextStep;
}

std::shared_ptr<IChooseCustomizationCameraAnimator>
ChooseCustomizationCameraAnimatorFactory::Create(SnapToFirst snapToFirst) {
    auto animator = std::make_shared<ChooseCustomizationCameraAnimator>(
        events_, cameraAnimators_.Create(snapToFirst));
    CameraAnimatorCreated.Raise(animator);
    return animator;
}
