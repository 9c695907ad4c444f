// Flies an element out of the screen, straight away from its middle, or back when the curve goes
// from 1 to 0.
#pragma once
#include "FirstPlaces.h"
#include "engine/motion/animation_logic.h"

struct WidgetScaleFromCenter : SceneObjectAnimation {
    void Members(MemberList& m) override { m("curve", curve); }
    Curve curve;
};

struct WidgetScaleFromCenterLogic : SceneObjectAnimationLogicBase<WidgetScaleFromCenter> {
    Routine AnimateLogic(AnimationContext context, Ref<WidgetScaleFromCenter> animation) override;

private:
    FirstPlaces originalPositions_;
};
