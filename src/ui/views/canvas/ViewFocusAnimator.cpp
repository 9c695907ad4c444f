/*
 * Plays the focus animations of the view underneath when a view is about to show or hide. The
 * controller's constructor subscribes to both events. Each handler looks for the nearest view
 * below that isn't suppressed, stops the opposite animation there and starts the new one.
 * DisableNextPushAndPop sets one flag for each handler, and the next event of that kind uses it
 * up.
 */
#include "ViewFocusAnimator.h"

#include "foundation/records/members.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/IViewStackEvents.h"

#include <utility>

namespace {
// Looks at the root alone, so the marker has no effect deeper in the view.
bool CanTrigger(IView& view) { return !view.Root().Find<SuppressViewFocusAnimations>(); }

std::vector<ViewFocusAnimator*> AnimatorsOf(IView& view) {
    return view.Root().FindAllBelow<ViewFocusAnimator>();
}
}  // namespace

void ViewFocusAnimator::Members(MemberList& m) {
    m("exit", exit);
    m("enter", enter);
}

ViewFocusAnimatorController::ViewFocusAnimatorController(
    const IViewStack& viewStack, IViewPresentationEvents& events,
    ISceneObjectAnimationPlayer& animationPlayer)
    : viewStack_(viewStack),
      animationPlayer_(animationPlayer),
      pushed_(events.ViewWillShow.Connect([this](IView& view) { OnViewPushed(view); })),
      willPop_(events.ViewWillHide.Connect([this](IView& view) { OnViewWillPop(view); })) {}

void ViewFocusAnimatorController::StartEnterAnimationsForView(IView& view) {
    for (const ViewFocusAnimator* const one : AnimatorsOf(view)) animationPlayer_.Play(one->enter);
}

void ViewFocusAnimatorController::StartExitAnimationsForView(IView& view) {
    for (const ViewFocusAnimator* const one : AnimatorsOf(view)) animationPlayer_.Play(one->exit);
}

// Takes the last view before `other` that may animate. With A, B and C on the stack and B
// suppressed, the view below C is A. Null if there is none. If `other` isn't in Views(), the loop
// runs to the end and the last such view wins.
IView* ViewFocusAnimatorController::FindViewBelow(const IView& other) const {
    IView* below = nullptr;
    for (IView& view : viewStack_.Views()) {
        if (&view == &other) break;
        if (CanTrigger(view)) below = &view;
    }
    return below;
}

// If the view below is still playing `enter`, stops that first. OnViewWillPop does the same with
// `exit`.
void ViewFocusAnimatorController::OnViewPushed(IView& view) {
    // The exchange must come first, so that a suppressed view uses up the flag too. Otherwise the
    // flag would silence a later view.
    if (std::exchange(disableNextPush_, false) || !CanTrigger(view)) return;
    IView* const below = FindViewBelow(view);
    if (!below) return;
    for (const ViewFocusAnimator* const one : AnimatorsOf(*below))
        animationPlayer_.Stop(one->enter);
    StartExitAnimationsForView(*below);
}

void ViewFocusAnimatorController::OnViewWillPop(IView& view) {
    if (std::exchange(disableNextPop_, false) || !CanTrigger(view)) return;
    IView* const below = FindViewBelow(view);
    if (!below) return;
    const bool wasTop = viewStack_.TopView() == &view;
    // When a view in the middle closes, others still cover the one below, so the marker can keep
    // it as it is.
    if (!wasTop && below->Root().FindBelow<ViewFocusAnimationsOnlyWhenTopView>()) return;
    for (const ViewFocusAnimator* const one : AnimatorsOf(*below)) animationPlayer_.Stop(one->exit);
    StartEnterAnimationsForView(*below);
}
