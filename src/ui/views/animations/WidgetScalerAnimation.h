// Scales a node.
#pragma once
#include "engine/motion/animation_logic.h"

struct WidgetScalerAnimation : SceneObjectAnimation {
    void Members(MemberList& m) override { m("curve", scaleCurve); }
    Curve scaleCurve;
};

struct WidgetScalerAnimationLogic : SceneObjectAnimationLogicBase<WidgetScalerAnimation> {
    Routine AnimateLogic(AnimationContext context, Ref<WidgetScalerAnimation> animation) override {
        // The curve's value becomes the scale itself, not a factor: 0.5 gives 0.5 on all three
        // axes, whatever the node's scale was before, even if the axes differed.
        co_yield AnimateCurve(
            context, 0, animation->scaleCurve,
            [node = context.target](float scale) { node->scale = {scale, scale, scale}; });
    }
};
