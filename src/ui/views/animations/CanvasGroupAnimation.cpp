#include "CanvasGroupAnimation.h"

#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

using FiberAnimation::Interpolate;

void CanvasGroupAnimation::Members(MemberList& m) {
    m("animatorPivot", animatorPivot, "What is moved");
    m("sourcePivot", sourcePivot);
    m("destPivot", destPivot);
    m("alphaGroup", alphaGroup);
    m("duration", duration);
    m("movementCurve", movementCurve);
    m("alphaCurve", alphaCurve);
    m("delay", delay);
}

void CanvasGroupAnimation::Show(float part) const {
    animatorPivot->SetWorldPosition(LerpNoClamp(sourcePivot->WorldPosition(),
                                                destPivot->WorldPosition(),
                                                Interpolate(part, movementCurve)));
    alphaGroup->alpha = Interpolate(part, alphaCurve);
}

void CanvasGroupAnimation::ShowEnd() const {
    if (animatorPivot && destPivot) animatorPivot->SetWorldPosition(destPivot->WorldPosition());
    if (alphaGroup) alphaGroup->alpha = Interpolate(1, alphaCurve);
}

Routine CanvasGroupAnimationLogic::AnimateLogic(AnimationContext context,
                                                Ref<CanvasGroupAnimation> animation) {
    if (animation->delay > 0) {
        animation->alphaGroup->alpha = Interpolate(0, animation->alphaCurve);
        co_yield FiberHelper::Wait(animation->delay);
    }
    co_yield OnExit([animation] {
        if (animation) animation->ShowEnd();
    });
    co_yield AnimateCurve(context, animation->duration, {},
                          [animation](float part) { animation->Show(part); });
}
