// Fade a group, or all figures below the target.
#pragma once
#include "engine/motion/animation_logic.h"

struct WidgetCanvasGroupFader : SceneObjectAnimation {
    void Members(MemberList& m) override;
    float startAlpha = 0, endAlpha = 0, duration = 0;
    Curve curve;
};

struct WidgetCanvasGroupFaderLogic : SceneObjectAnimationLogicBase<WidgetCanvasGroupFader> {
    Routine AnimateLogic(AnimationContext context, Ref<WidgetCanvasGroupFader> animation) override;
};

struct WidgetSkeldaFader : SceneObjectAnimation {
    void Members(MemberList& m) override;
    float duration = 0;
    Curve curve;  // alpha over the part of the duration that has passed
};

// What is seen at last is the value of the last frame before the end.
struct WidgetSkeldaFaderLogic : SceneObjectAnimationLogicBase<WidgetSkeldaFader> {
    Routine AnimateLogic(AnimationContext context, Ref<WidgetSkeldaFader> animation) override;
};
