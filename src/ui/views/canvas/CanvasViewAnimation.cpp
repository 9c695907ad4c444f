/*
 * Runs two routines side by side for a view that opens or closes: one plays the animators from
 * templates on a player of its own, the other runs the animations written in code. Both take a
 * pointer to a member, which picks the opening or the closing variant, so the same code serves
 * both ways.
 */
#include "CanvasViewAnimation.h"

#include "foundation/fibers/fiber_helper.h"

Routine CanvasViewAnimation::AnimateIn(Ref<IView> view) {
    co_yield FiberHelper::RunParallel({AnimateAnimators(view, &ViewAnimator::fadeIn),
                                       AnimateBespokeAnimators(view, &IViewAnimation::AnimateIn)});
}

Routine CanvasViewAnimation::AnimateOut(Ref<IView> view) {
    co_yield FiberHelper::RunParallel({AnimateAnimators(view, &ViewAnimator::fadeOut),
                                       AnimateBespokeAnimators(view, &IViewAnimation::AnimateOut)});
}

Routine CanvasViewAnimation::AnimateAnimators(Ref<IView> view, Written which) {
    ++animatingCounter_;
    // Undoes the count when the routine ends, so IsAnimating() covers the whole time of playing.
    co_yield OnExit([this] { --animatingCounter_; });
    const auto player = players_.CreatePlayer();
    for (const ViewAnimator* const animator : view->Root().FindAllBelow<ViewAnimator>())
        player->Play(animator->*which);
    // The loop steps the player until none of its animations is running. A view without animators
    // skips it.
    while (player->AnyRunning()) {
        player->Step();
        co_yield NextStep;
    }
}

Routine CanvasViewAnimation::AnimateBespokeAnimators(Ref<IView> view, Bespoke which) {
    std::vector<Routine> routines;
    for (IViewAnimation* const animation : view->Root().FindAllBelow<IViewAnimation>())
        routines.push_back(
            FiberHelper::RunWhile((animation->*which)(), [component = Ref(animation)] {
                return bool(component);  // the routine can't go on without it
            }));
    if (!routines.empty()) co_yield FiberHelper::RunParallel(std::move(routines));
}
