/*
 * Takes the old view off the stack without animation and destroys it before the new one is pushed
 * with animation.
 */
#include "ViewSwitcher.h"

#include "ui/views/stack/IViewStack.h"

Routine ViewSwitcher::Switch(Ref<IView> view) {
    if (view && view == currentView_) co_return;
    if (view) view->Root().SetActive(false);
    // Changes currentView_ before the first wait, so a second call with the same view returns at
    // once.
    if (const Ref<IView> before = std::exchange(currentView_, view)) {
        co_yield viewStack_.PopView(before, Animate::No);
        before->Root().Destroy();
    }
    if (!view) co_return;
    view->Root().SetActive(true);
    co_yield viewStack_.PushView(view, Animate::Yes);
}
