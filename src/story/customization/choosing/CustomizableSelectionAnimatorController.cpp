#include "CustomizableSelectionAnimatorController.h"

#include "engine/motion/animation_player.h"
#include "story/customization/core/ICustomizable.h"

bool CustomizableSelectionAnimatorController::AnyRunning() const {
    return animationPlayer_.AnyRunning();
}

CustomizableSelectionAnimatorController::CustomizableSelectionAnimatorController(
    ISceneObjectAnimationPlayer& animationPlayer,
    IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      animationPlayer_(animationPlayer),
      flowStarted_(chooseCustomizationFlowEvents.FlowStarted.Connect(
          [this](const SharedCustomizable& one, OpenedBy by) { Play(one.get(), by); })),
      flowEnded_(chooseCustomizationFlowEvents.FlowEnded.Connect(
          [this](const SharedCustomizable&, OpenedBy by) { Play(nullptr, by); })) {}

void CustomizableSelectionAnimatorController::InitializeComponent(
    CustomizableSelectionAnimator& animator) {
    selectionAnimators_.push_back(&animator);
}

void CustomizableSelectionAnimatorController::TeardownComponent(
    CustomizableSelectionAnimator& animator) {
    std::erase(selectionAnimators_, &animator);
}

void CustomizableSelectionAnimatorController::Play(const ICustomizable* customizable,
                                                   OpenedBy openedBy) {
    const auto isMeant = [&](const CustomizableSelectionAnimator& one) {
        if (!customizable || !one.prop) return !customizable && !one.prop;
        return one.prop->CustomizableId() == customizable->Id();
    };
    for (const CustomizableSelectionAnimator* const one : selectionAnimators_)
        if (one->PlaysFor(openedBy) && isMeant(*one)) animationPlayer_.Play(one->animator);
}
