// Animates a view when another one opens above it, and when that one closes.
#pragma once
#include "IViewFocusAnimatorController.h"
#include "engine/motion/animation_player.h"
#include "foundation/events/event.h"

struct IViewStack;
struct IViewPresentationEvents;

// Can be anywhere in a view. `exit` plays when another view opens above it, `enter` when that one
// closes.
class ViewFocusAnimator : public Component {
public:
    void Members(MemberList& m) override;
    Ref<SceneObjectAnimator> exit, enter;
};

// Put this on the root of a view to play no ViewFocusAnimators when the view opens or closes. When
// another view opens above it, the animators of the next view below play instead of its own.
class SuppressViewFocusAnimations : public Component {};

// Put this anywhere in a view to play `enter` only when the topmost view closes, not when one in
// the middle of the stack does.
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
