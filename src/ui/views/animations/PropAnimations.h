// How furniture moves when it appears or is built.
#pragma once
#include "engine/motion/animation_logic.h"
#include "foundation/values/colour.h"

// Squashes and lifts the target, each along its own curve.
struct PropAnimationBounce : SceneObjectAnimation {
    void Members(MemberList& m) override;
    float duration = 0;              // 0: each curve takes its own time
    Vector3 squashAmount;            // factors for the target's scale
    Curve squashCurve, bounceCurve;  // 1: fully squashed or lifted; may go beyond 1
    Vector3 bounceOffset;
    bool resetWhenDone = true;
};

struct PropAnimationBounceLogic : SceneObjectAnimationLogicBase<PropAnimationBounce> {
    Routine AnimateLogic(AnimationContext context, Ref<PropAnimationBounce> animation) override;
};

// Fades a light from fadeColor to its own colour.
struct PropAnimationLightColor : SceneObjectAnimation {
    void Members(MemberList& m) override;
    Curve lightCurve;
    Colour fadeColor{0, 0, 0, 0};
};

struct PropAnimationLightColorLogic : SceneObjectAnimationLogicBase<PropAnimationLightColor> {
    Routine AnimateLogic(AnimationContext context, Ref<PropAnimationLightColor> animation) override;
};
