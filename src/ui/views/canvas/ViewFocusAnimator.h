// Animates views when another one covers them, and when they're on top again.
#pragma once
#include "IViewFocusAnimatorController.h"
#include "engine/motion/animation_player.h"
#include "foundation/events/event.h"

struct IViewStack;
struct IViewPresentationEvents;

// Can be anywhere in a view. `exit` plays when the view loses the focus, `enter` when it regains
// it.
class ViewFocusAnimator : public Component {
public:
    void Members(MemberList& m) override;
    Ref<SceneObjectAnimator> exit, enter;
};

// Put this on the root of a view to play no ViewFocusAnimators when the view opens or closes. When
// another view opens above it, the animators of the next view below play instead of its own.
class SuppressViewFocusAnimations : public Component {};

// Anywhere in a view: `enter` only plays when the topmost view closes, not one further down.
class ViewFocusAnimationsOnlyWhenTopView : public Component {};

class ViewFocusAnimatorController : public IViewFocusAnimatorController {
public:
    ViewFocusAnimatorController(const IViewStack& viewStack, IViewPresentationEvents& events,
                                ISceneObjectAnimationPlayer& animationPlayer);

    void StartEnterAnimationsForView(IView& view) override;
    void StartExitAnimationsForView(IView& view) override;
    void DisableNextPushAndPop() override { disableNextPush_ = disableNextPop_ = true; }

private:
    void OnViewPushed(IView& view);
    void OnViewWillPop(IView& view);
    IView* FindViewBelow(const IView& other) const;

    const IViewStack& viewStack_;
    ISceneObjectAnimationPlayer& animationPlayer_;
    bool disableNextPush_ = false, disableNextPop_ = false;
    Connection pushed_, willPop_;
};
