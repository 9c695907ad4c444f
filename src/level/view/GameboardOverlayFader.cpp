/*
 * Draws a cover over the board whose shader values follow curves. Initialize makes the material
 * that the fades write to, and CanRun tests for it, so a fade started earlier ends at once.
 * StartFadeIn and StartFadeOut run the fade in the fader's own fiber, while FadeBoard hands the
 * routine to the caller.
 */
#include "GameboardOverlayFader.h"

#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"

// _FadeMaskValue goes from 0, which covers everything, to 1, which covers nothing. The top is
// uncovered first.
void GameboardOverlayFader::AddShaders() {
    // The factor 1 + soft lets the soft edge leave the image completely. At 0.5 the edge is 0.7:
    // uv.y up to 0.3 is clear, from 0.7 on it's covered.
    AddShader("BoardFade", R"(
uniform float _FadeMaskValue, _AlphaAmount;
vec4 Shade(vec4 c) {
    const float soft = 0.4;
    float edge = _FadeMaskValue * (1 + soft);
    return c * _AlphaAmount * (1 - smoothstep(uv.y, uv.y + soft, edge));
})");
}

void GameboardOverlayFader::Members(MemberList& m) {
    m("fadeMaterial", fadeMaterial_);
    m("fadeInCurve", fadeInCurve_);
    m("fadeOutCurve", fadeOutCurve_);
    m("alphaInCurve", alphaInCurve_);
    m("alphaOutCurve", alphaOutCurve_);
    m("fadeImage", fadeImage_);
}

void GameboardOverlayFader::OnUpdate() {
    // The fiber is in the manual bucket, so it advances here.
    if (IsRunning()) boardFadeFiber_.Step();
}

void GameboardOverlayFader::Initialize() {
    // A copy, so that fades don't change the shared material.
    tempFadeMaterial_ = std::make_shared<Material>(*fadeMaterial_);
    fadeImage_->material = tempFadeMaterial_;
}

void GameboardOverlayFader::Start(bool fadeIn) {
    if (CanRun()) fadeImage_->SetEnabled(true);
    boardFadeFiber_.Start(FadeBoard(fadeIn));
}

Routine GameboardOverlayFader::FadeBoard(bool fadeIn) { return Fade(*this, fadeIn); }

Routine GameboardOverlayFader::Fade(Ref<GameboardOverlayFader> fader, bool fadeIn) {
    if (!fader->CanRun()) co_return;
    const Ref<ShaderImage> image = fader->fadeImage_;
    image->SetEnabled(true);
    co_yield FiberHelper::RunParallel(
        {fader->FadeValue("_FadeMaskValue", fadeIn ? fader->fadeInCurve_ : fader->fadeOutCurve_),
         fader->FadeValue("_AlphaAmount", fadeIn ? fader->alphaInCurve_ : fader->alphaOutCurve_)});
    if (fadeIn && image) image->SetEnabled(false);
}

Routine GameboardOverlayFader::FadeValue(const char* name, const Curve& curve) const {
    return FiberAnimation::Animate(0, curve, [material = tempFadeMaterial_, name](float value) {
        material->Set(name, value);
    });
}
