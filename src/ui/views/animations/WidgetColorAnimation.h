// Fades a group, or gives a graphic another colour.
#pragma once
#include "engine/canvas/graphic.h"
#include "engine/canvas/groups.h"
#include "engine/motion/animation_logic.h"

#include <algorithm>

struct WidgetColorAnimation : SceneObjectAnimation {
    void Members(MemberList& m) override {
        m("curve", curve);
        m("colour", colour, "For a group, only the alpha matters");
    }
    Curve curve;
    Colour colour;
};

struct WidgetColorAnimationLogic : SceneObjectAnimationLogicBase<WidgetColorAnimation> {
    Routine AnimateLogic(AnimationContext context, Ref<WidgetColorAnimation> animation) override {
        const Colour wanted = animation->colour;
        // If the target has both a group and a graphic, the group is faded and the graphic keeps
        // its colour. With neither, nothing is played.
        if (const Ref<CanvasGroup> group = context.target->Find<CanvasGroup>()) {
            // The start alpha is read once, and the curve may overshoot: from 0.2 to 1, a value of
            // 1.1 gives 0.2 + 0.8 * 1.1 = 1.08.
            co_yield AnimateCurve(context, 0, animation->curve,
                                  [group, from = group->alpha, to = wanted.a](float value) {
                                      group->alpha = LerpNoClamp(from, to, value);
                                  });
        } else if (const Ref<Graphic> graphic = context.target->Find<Graphic>()) {
            co_yield AnimateCurve(
                context, 0, animation->curve,
                [graphic, from = graphic->colour, wanted](float value) {
                    // Clamped, unlike the group's alpha, so a curve that overshoots stops at the
                    // wanted colour.
                    graphic->colour = LerpNoClamp(from, wanted, std::clamp(value, 0.0f, 1.0f));
                    // Set at each step, so a graphic that fades in from 0 is switched on as soon
                    // as its alpha passes the threshold.
                    graphic->SetEnabled(graphic->colour.a > ENABLE_ALPHA_THRESHOLD);
                });
        }
    }

    // Graphics that are more transparent than this are switched off.
    static constexpr float ENABLE_ALPHA_THRESHOLD = 0.01f;
};
