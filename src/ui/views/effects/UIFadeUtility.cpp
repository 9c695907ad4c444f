/*
 * Fades a graphic or a canvas group in routines that write an alpha, wait for the next step, and
 * stop quietly if the target has been destroyed meanwhile.
 */
#include "UIFadeUtility.h"

#include "engine/canvas/graphic.h"
#include "engine/canvas/groups.h"
#include "foundation/time/clock.h"

#include <algorithm>

// Curves that overshoot are cut off here, so the alpha stays between `start` and `end`.
static float AlphaAt(const Curve& curve, float part, float start, float end) {
    return LerpNoClamp(start, end, std::clamp(curve.EasedAt(part), 0.0f, 1.0f));
}

// Throws if the graphic doesn't exist at the first step, because that is a bug in the caller.
Routine UIFadeUtility::FadeAlpha(Ref<Graphic> graphic, float startAlpha, float endAlpha,
                                 float duration, Curve curve) {
    // Kept from the beginning, so the fade overwrites colour changes that others make while it
    // runs.
    const Colour colour = graphic->colour;
    // With a duration of 0 the loop is skipped, so nothing is divided by zero and the final alpha
    // is set without waiting.
    for (float time = 0; time < duration; time += frameClock.step) {
        graphic->colour = colour.WithAlpha(AlphaAt(curve, time / duration, startAlpha, endAlpha));
        co_yield NextStep;
        if (!graphic) co_return;
    }
    graphic->colour = colour.WithAlpha(AlphaAt(curve, 1, startAlpha, endAlpha));
}

Routine UIFadeUtility::FadeCanvasGroup(Ref<CanvasGroup> group, float startAlpha, float endAlpha,
                                       float duration, Curve curve) {
    for (float time = 0; time < duration; time += frameClock.step) {
        group->alpha = AlphaAt(curve, time / duration, startAlpha, endAlpha);
        co_yield NextStep;
        if (!group) co_return;
    }
    // Ends at exactly endAlpha whatever the curve, while FadeAlpha ends where the curve is at 1.
    group->alpha = endAlpha;
}

void UIFadeUtility::SetAlpha(Graphic& graphic, float alpha) { graphic.colour.a = alpha; }
