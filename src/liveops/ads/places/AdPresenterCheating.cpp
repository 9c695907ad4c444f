/*
 * Lists the fields and the action of the fake ad and shows its remaining seconds in a text.
 */
#include "AdPresenterCheating.h"

#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_helper.h"

void FakeAdView::Members(MemberList& m) {
    m("durationInSeconds", durationInSeconds_);
    m("counter", counter_);
}

void FakeAdView::Actions(ActionList& a) {
    a("RunFakeAd", [this] { running_.Start(RunFakeAd()); });
}

Routine FakeAdView::CountDown(Ref<FakeAdView> view) {
    // Tests the view again after each wait, because it may be destroyed meanwhile. A duration of 3
    // shows 3, 2 and 1.
    for (int left = view->durationInSeconds_; left > 0 && view; --left) {
        view->counter_->Set(std::to_string(left));
        co_yield FiberHelper::Wait(1);
    }
}
