// Moves a node by a fixed distance, which by default is far enough to leave any screen.
#pragma once
#include "OriginalPositions.h"
#include "engine/motion/animation_logic.h"

#include <algorithm>

struct WidgetTranslateOffScreenAnimation : SceneObjectAnimation {
    void Members(MemberList& m) override {
        m("curve", curve);
        m("offset", offsetPos);
    }
    Curve curve;
    Vector3 offsetPos{-40000, 0, 0};
};

struct WidgetTranslateOffScreenAnimationLogic
    : SceneObjectAnimationLogicBase<WidgetTranslateOffScreenAnimation> {
    Routine AnimateLogic(AnimationContext context,
                         Ref<WidgetTranslateOffScreenAnimation> animation) override {
        const auto set = [node = context.target,
                          start = startingPositions_.GetPosition(*context.target),
                          way = animation->offsetPos](float value) {
            // With the default offset, a value of 0.25 puts the node at 10000 less in x than its
            // start, and 1 at the full 40000 less. Values outside 0 to 1 are clamped, so an
            // overshooting curve doesn't move it past either end. A curve from 1 to 0 brings it
            // back.
            node->position = start + way * std::clamp(value, 0.0f, 1.0f);
        };
        co_yield AnimateCurve(context, 0, animation->curve, set);
    }

private:
    OriginalPositions startingPositions_;
};
