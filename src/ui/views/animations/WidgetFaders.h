// Animations that fade a group, or all figures below the target.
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
    Curve curve;  // gives the alpha; read from 0 to 1 over the duration
};

// Stops just before the end of the curve, so the figures keep the alpha of the last frame.
struct WidgetSkeldaFaderLogic : SceneObjectAnimationLogicBase<WidgetSkeldaFader> {
    Routine AnimateLogic(AnimationContext context, Ref<WidgetSkeldaFader> animation) override;
};
