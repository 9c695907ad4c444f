// Moves an element off the screen, straight away from the screen's middle. With a curve from 1 to
// 0, the element comes back in.
#pragma once
#include "OriginalPositions.h"
#include "engine/motion/animation_logic.h"

struct WidgetScaleFromCenter : SceneObjectAnimation {
    void Members(MemberList& m) override { m("curve", curve); }
    Curve curve;
};

struct WidgetScaleFromCenterLogic : SceneObjectAnimationLogicBase<WidgetScaleFromCenter> {
    Routine AnimateLogic(AnimationContext context, Ref<WidgetScaleFromCenter> animation) override;

private:
    OriginalPositions originalPositions_;
};
