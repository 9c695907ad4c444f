// How furniture moves when it comes and is built.
#pragma once
#include "engine/motion/animation_logic.h"
#include "foundation/values/colour.h"

// Squashes a thing and lifts it, each along its own curve.
struct PropAnimationBounce : SceneObjectAnimation {
    void Members(MemberList& m) override;
    float duration = 0;              // without one each curve takes its own time
    Vector3 squashAmount;            // factors of the size
    Curve squashCurve, bounceCurve;  // 1 is fully squashed or lifted; they may go further
    Vector3 bounceOffset;
    bool resetWhenDone = true;
};

struct PropAnimationBounceLogic : SceneObjectAnimationLogicBase<PropAnimationBounce> {
    Routine AnimateLogic(AnimationContext context, Ref<PropAnimationBounce> animation) override;
};

// Lights up a thing that glows: from a colour to its own.
struct PropAnimationLightColor : SceneObjectAnimation {
    void Members(MemberList& m) override;
    Curve lightCurve;
    Colour fadeColor{0, 0, 0, 0};
};

struct PropAnimationLightColorLogic : SceneObjectAnimationLogicBase<PropAnimationLightColor> {
    Routine AnimateLogic(AnimationContext context, Ref<PropAnimationLightColor> animation) override;
};
