#include "TutorialLoopingSkelda.h"

#include "engine/motion/figure.h"
#include "foundation/fibers/fiber_helper.h"

void TutorialLoopingSkelda::Members(MemberList& m) {
    m("figure", skelda_);
    m("animation", animationName_);
    m("firstDelay", delayBeforeFirstIteration_);
    m("length", animationLength_, "How long the figure is visible each time");
    m("pause", waitBetweenIterations_);
}

void TutorialLoopingSkelda::OnCreated() { Show(false); }

void TutorialLoopingSkelda::OnUpdate() {
    if (animationFiber_.IsTerminated()) animationFiber_.Start(RunIteration());
    AnimatedWidget::OnUpdate();
}

Routine TutorialLoopingSkelda::RunIteration() {
    if (std::exchange(isFirstIteration_, false))
        co_yield FiberHelper::Wait(delayBeforeFirstIteration_);
    Show(true);
    skelda_->Play(0, animationName_, Loop::No);
    co_yield FiberHelper::Wait(animationLength_);
    Show(false);
    co_yield FiberHelper::Wait(waitBetweenIterations_);
}

void TutorialLoopingSkelda::Show(bool shown) const { skelda_->Owner().SetActive(shown); }
