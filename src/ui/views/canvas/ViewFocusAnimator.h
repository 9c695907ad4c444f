// Has views step back while another one is above them, and come forward again.
#pragma once
#include "IViewFocusAnimatorController.h"
#include "engine/motion/animation_player.h"
#include "foundation/events/event.h"

struct IViewStack;
struct IViewPresentationEvents;

// Anywhere in a view: what it plays when it loses the focus, and when it regains it.
class ViewFocusAnimator : public Component {
public:
    void Members(MemberList& m) override;
    Ref<SceneObjectAnimator> exit, enter;
};

// On the root of a view: nothing below moves for its sake, and it is passed over when the view
// below another one is looked for.
class SuppressViewFocusAnimations : public Component {};

// Anywhere in a view: it only comes forward when the topmost view has gone.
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
