/*
 * Plays two animations: a bounce that changes the target's scale and position at the same time,
 * and a fade of a sprite's tint. Both read the starting values once and work out each step from
 * them, not from the step before, so the steps don't add up.
 */
#include "PropAnimations.h"

#include "engine/draw/cameras/sprite.h"
#include "foundation/fibers/fiber_helper.h"

#include <algorithm>

void PropAnimationBounce::Members(MemberList& m) {
    m("duration", duration);
    m("squashAmount", squashAmount);
    m("squashCurve", squashCurve);
    m("bounceOffset", bounceOffset);
    m("bounceCurve", bounceCurve);
    m("resetWhenDone", resetWhenDone);
}

Routine PropAnimationBounceLogic::AnimateLogic(AnimationContext context,
                                               Ref<PropAnimationBounce> animation) {
    const Ref<Node> target = context.target;
    // The base of every step, and what resetWhenDone restores, also if the bounce is cut short.
    const Vector3 scale = target->scale, position = target->position;
    if (animation->resetWhenDone)
        co_yield OnExit([=] {
            if (!target) return;
            target->scale = scale;
            target->position = position;
        });
    const Vector3 squash = animation->squashAmount, offset = animation->bounceOffset;
    // The way from the normal to the squashed scale. For a scale of 2 and a factor of 0.5 it's -1,
    // so a curve value of 1 gives 1, and 1.2 gives 0.8.
    const Vector3 way = Vector3{scale.x * squash.x, scale.y * squash.y, scale.z * squash.z} - scale;
    const float duration = animation->duration;
    // Two routines, because with a duration of 0 the curves can take different times.
    std::vector<Routine> both;
    both.push_back(AnimateCurve(context, duration, animation->squashCurve,
                                [=](float value) { target->scale = scale + way * value; }));
    both.push_back(AnimateCurve(context, duration, animation->bounceCurve, [=](float value) {
        target->position = position + offset * value;
    }));
    co_yield FiberHelper::RunParallel(std::move(both));
}

void PropAnimationLightColor::Members(MemberList& m) {
    m("lightCurve", lightCurve);
    m("fadeColor", fadeColor);
}

// Only sprites that brighten what is behind them count as lights.
Routine PropAnimationLightColorLogic::AnimateLogic(AnimationContext context,
                                                   Ref<PropAnimationLightColor> animation) {
    const Ref<Sprite> light = context.target->Find<Sprite>();
    if (!light || light->blend != Blend::Add) co_return;
    // The own colour is kept here because each step overwrites the tint.
    const Colour from = animation->fadeColor, own = light->tint;
    co_yield AnimateCurve(context, 0, animation->lightCurve, [=](float value) {
        // Clamped, unlike the bounce: a curve value of 1.3 still gives the light's own colour, and
        // one below 0 gives fadeColor.
        light->tint = LerpNoClamp(from, own, std::clamp(value, 0.0f, 1.0f));
    });
}
