#include "AnimateUISizeOnEnable.h"

#include "foundation/time/clock.h"

#include <algorithm>

void AnimateUISizeOnEnable::Members(MemberList& m) {
    AnimateBase::Members(m);
    m("uiElement", uiElement);
    m("startSize", startSize);
    m("endSize", endSize);
}

void AnimateUISizeOnEnable::OnEnabled() {
    if (fiber_.IsTerminated()) fiber_.Start(Play({1, 1}));
}

Routine AnimateUISizeOnEnable::Play(Vector2) {
    if (duration <= 0 || !uiElement) co_return;
    uiElement->SetSize(startSize);
    for (float timer = 0; timer < duration; timer += frameClock.step) {
        uiElement->SetSize(
            VectorInterpolation(startSize, endSize, std::clamp(timer / duration, 0.0f, 1.0f)));
        co_yield NextStep;
        if (!uiElement) co_return;
    }
    uiElement->SetSize(endSize);
}
