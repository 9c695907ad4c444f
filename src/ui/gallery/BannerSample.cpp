#include "BannerSample.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"
#include "ui/views/widgets/GameBoardAnimators.h"

void BannerSample::Members(MemberList& m) {
    m("pivot", pivot_);
    m("banner", banner_);
}

Routine BannerSample::Repeat() {
    pivot_->Initialize();
    banner_->Initialize();
    for (;;) {
        co_yield FiberHelper::RunParallel({pivot_->AnimateIn(), banner_->AnimateIn()});
        co_yield FiberHelper::Wait(2.5f);  // by then, the banner has left on its own
        co_yield pivot_->AnimateOut();
    }
}
