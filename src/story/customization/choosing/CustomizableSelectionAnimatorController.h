// Plays the CustomizableSelectionAnimators: those with a prop when a choice for it begins, the
// others when any choice ends. Changes that scenes make count as choices.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "story/cameras/moves/CustomizableSelectionAnimator.h"

struct ICustomizable;
struct ISceneObjectAnimationPlayer;

struct ICustomizableSelectionAnimatorController {
    virtual ~ICustomizableSelectionAnimatorController() = default;
    virtual bool AnyRunning() const = 0;
};

class CustomizableSelectionAnimatorController final
    : public ICustomizableSelectionAnimatorController,
      ComponentLifecycleHandler<CustomizableSelectionAnimator> {
public:
    CustomizableSelectionAnimatorController(
        ISceneObjectAnimationPlayer& animationPlayer,
        IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents);
    bool AnyRunning() const override;

private:
    void InitializeComponent(CustomizableSelectionAnimator& animator) override;
    void TeardownComponent(CustomizableSelectionAnimator& animator) override;
    void Play(const ICustomizable* customizable, OpenedBy openedBy);  // null: a choice has ended

    ISceneObjectAnimationPlayer& animationPlayer_;
    std::vector<CustomizableSelectionAnimator*> selectionAnimators_;
    Connection flowStarted_, flowEnded_;
};
