/*
 * Keeps at most one overlay view, from its creation through its animations until it's taken off
 * the view stack and destroyed.
 */
#include "RevealOverlayController.h"

#include "RevealOverlayView.h"
#include "ui/views/stack/IViewStack.h"

Routine RevealOverlayController::ShowRevealOverlay(RevealOverlayAnimation animation,
                                                   float duration) {
    if (revealOverlayView_) co_return;
    const Ref<RevealOverlayView> view =
        CreateView<RevealOverlayView>("LumoraReveal/RevealOverlayView");
    // Stored before the first wait, so that a second call during it returns early.
    revealOverlayView_ = view;
    co_yield viewStack_.PushView(Ref<IView>(view), Animate::No);
    // The view may have been removed while it was being pushed.
    if (!view) co_return;
    view->ShowViewOf(secondaryLocationCamera_);
    co_yield view->AnimateOn(animation, duration);
}

Routine RevealOverlayController::RemoveRevealOverlay(RevealOverlayAnimation animation,
                                                     float duration, RevealEdge edge) {
    const Ref<RevealOverlayView> view = revealOverlayView_;
    if (!view) co_return;
    co_yield view->AnimateOff(animation, duration, edge);
    // If RemoveAtOnce ran during the animation, the view is gone already.
    if (view) RemoveAtOnce();
}

void RevealOverlayController::RemoveAtOnce() {
    if (!revealOverlayView_) return;
    // The stack has to let go of the view while it still exists.
    viewStack_.RemoveView(*revealOverlayView_);
    revealOverlayView_->Root().Destroy();
    revealOverlayView_ = {};
}
