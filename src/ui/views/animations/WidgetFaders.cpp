/*
 * Fades the alpha of a canvas group between two given values, or that of many figures along a
 * curve. The group's fade is handed to UIFadeUtility as a whole; the figures each get a routine of
 * their own, and these run in parallel. If the target has no group, or no figures below it, the
 * animation ends at once.
 */
#include "WidgetFaders.h"

#include "engine/canvas/groups.h"
#include "engine/motion/figure.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "ui/views/effects/UIFadeUtility.h"

void WidgetCanvasGroupFader::Members(MemberList& m) {
    m("from", startAlpha);
    m("to", endAlpha);
    m("duration", duration);
    m("curve", curve);
}

Routine WidgetCanvasGroupFaderLogic::AnimateLogic(AnimationContext context,
                                                  Ref<WidgetCanvasGroupFader> animation) {
    if (const Ref<CanvasGroup> group = context.target->Find<CanvasGroup>())
        co_yield UIFadeUtility::FadeCanvasGroup(group, animation->startAlpha, animation->endAlpha,
                                                animation->duration, animation->curve);
}

void WidgetSkeldaFader::Members(MemberList& m) {
    m("duration", duration);
    m("curve", curve, "Gives the alpha. Read from 0 to 1 over the duration");
}

static Routine FadeSkelda(Ref<Figure> figure, float duration, Curve curve) {
    // The figure is tested again after each wait, because it may be destroyed meanwhile. A
    // duration of 0 skips the loop, so nothing is divided by 0 and the alpha stays as it was.
    for (float time = 0; time < duration && figure; time += frameClock.step) {
        figure->tint.a = curve.EasedAt(time / duration);
        co_yield NextStep;
    }
}

Routine WidgetSkeldaFaderLogic::AnimateLogic(AnimationContext context,
                                             Ref<WidgetSkeldaFader> animation) {
    std::vector<Routine> fades;
    for (Figure* const figure : context.target->FindAllBelow<Figure>())
        fades.push_back(FadeSkelda(figure, animation->duration, animation->curve));
    if (!fades.empty()) co_yield FiberHelper::RunParallel(std::move(fades));
}
