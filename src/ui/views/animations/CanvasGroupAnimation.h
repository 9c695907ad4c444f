// Moves a node from one place to another while a group fades.
#pragma once
#include "engine/canvas/groups.h"
#include "engine/motion/animation_logic.h"

struct CanvasGroupAnimation : SceneObjectAnimation {
    void Members(MemberList& m) override;
    void Show(float part) const;  // from 0 to 1
    void ShowEnd() const;

    Ref<Node> animatorPivot, sourcePivot, destPivot;
    Ref<CanvasGroup> alphaGroup;
    float duration = 0, delay = 0;
    Curve movementCurve, alphaCurve;  // read from 0 to 1 over the duration
};

// Ignores its target. If it's cut short, everything jumps to its end state, unless that happens
// during the delay.
struct CanvasGroupAnimationLogic : SceneObjectAnimationLogicBase<CanvasGroupAnimation> {
    Routine AnimateLogic(AnimationContext context, Ref<CanvasGroupAnimation> animation) override;
};
