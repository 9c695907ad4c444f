/*
 * Builds fades that set a widget's alpha or colour at each step, and repeats a timer's method in
 * the shared fiber pool until the owner is gone.
 */
#include "UIFiberAnimations.h"

#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"

Routine UIFiberAnimations::FadeAlpha(Ref<UIWidget> widget, float a, float b, float duration,
                                     Curve curve) {
    return FiberAnimation::Animate(duration, std::move(curve), [=](float part) {
        // Clamping stops a curve from overshooting: from 0.2 to 0.8, a part of 1.2 gives 0.8 and
        // not 0.92.
        if (widget) widget->SetAlpha(LerpNoClamp(a, b, std::clamp(part, 0.0f, 1.0f)));
    });
}

Routine UIFiberAnimations::AnimateColor(Ref<UIWidget> widget, Colour a, Colour b, float duration,
                                        Curve curve) {
    return FiberAnimation::Animate(duration, std::move(curve), [=](float part) {
        if (widget) widget->SetColor(LerpNoClamp(a, b, std::clamp(part, 0.0f, 1.0f)));
    });
}

static Routine CallWhileAlive(Ref<Node> owner, std::function<void()> method, float interval) {
    while (owner) {
        method();
        co_yield FiberHelper::Wait(interval);
        // Gives up the step even if the interval is 0 or less, so the method can't run twice in
        // one step.
        if (interval <= 0) co_yield NextStep;
    }
}

// The routine gets copies of the fields, so the timer object itself needn't outlive this call.
void UISafeTimer::Run() const { FiberCtrl::Pool().Run(CallWhileAlive(owner_, method_, interval_)); }
