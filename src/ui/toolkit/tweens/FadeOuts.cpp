#include "FadeOuts.h"

#include "foundation/time/clock.h"

#include <algorithm>

void FadeOutBase::Members(MemberList& m) {
    m("duration", duration);
    m("alphaCurve", alphaCurve);
}

void AnimateLabelFadeOut::Members(MemberList& m) {
    FadeOutBase::Members(m);
    m("label", label);
}

void AnimateSpriteFadeOut::Members(MemberList& m) {
    FadeOutBase::Members(m);
    m("sprite", sprite);
}

void FadeOutBase::Actions(ActionList& a) {
    a("StartFadeout", [this] { StartFadeout(); });
}

void FadeOutBase::StartFadeout() {
    if (UIWidget* const target = Target(); target && fiber_.IsTerminated())
        fiber_.Start(FadeOut(*target));
}

float FadeOutBase::FloatInterpolation(float from, float to, float t) const {
    return LerpNoClamp(from, to, alphaCurve(t));
}

Routine FadeOutBase::FadeOut(Ref<UIWidget> widget) {
    const float start = widget->Alpha();
    for (float timer = 0; timer < duration; timer += frameClock.step) {
        widget->SetAlpha(FloatInterpolation(start, 0, std::clamp(timer / duration, 0.0f, 1.0f)));
        co_yield NextStep;
        if (!widget) co_return;
    }
    widget->SetAlpha(0);
}
