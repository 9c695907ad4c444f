/*
 * Moves animatorPivot between two nodes while alphaGroup fades, each along its own curve.
 * AnimateLogic waits for the delay, registers ShowEnd for its exit and then lets AnimateCurve call
 * Show.
 */
#include "CanvasGroupAnimation.h"

#include "foundation/fibers/fiber_helper.h"

void CanvasGroupAnimation::Members(MemberList& m) {
    m("animatorPivot", animatorPivot, "The node that moves");
    m("sourcePivot", sourcePivot);
    m("destPivot", destPivot);
    m("alphaGroup", alphaGroup);
    m("duration", duration);
    m("movementCurve", movementCurve);
    m("alphaCurve", alphaCurve);
    m("delay", delay);
}

void CanvasGroupAnimation::Show(float part) const {
    animatorPivot->SetWorldPosition(LerpNoClamp(
        sourcePivot->WorldPosition(), destPivot->WorldPosition(), movementCurve.EasedAt(part)));
    alphaGroup->alpha = alphaCurve.EasedAt(part);
}

// Runs on exit, when nodes may be gone or were never set, so each reference is checked.
void CanvasGroupAnimation::ShowEnd() const {
    if (animatorPivot && destPivot) animatorPivot->SetWorldPosition(destPivot->WorldPosition());
    if (alphaGroup) alphaGroup->alpha = alphaCurve.EasedAt(1);
}

Routine CanvasGroupAnimationLogic::AnimateLogic(AnimationContext context,
                                                Ref<CanvasGroupAnimation> animation) {
    if (animation->delay > 0) {
        // Gives the group its first alpha during the delay. The node stays where it is until the
        // first Show.
        animation->alphaGroup->alpha = animation->alphaCurve.EasedAt(0);
        co_yield FiberHelper::Wait(animation->delay);
    }
    co_yield OnExit([animation] {
        if (animation) animation->ShowEnd();
    });
    co_yield AnimateCurve(context, animation->duration, {},
                          [animation](float part) { animation->Show(part); });
}
