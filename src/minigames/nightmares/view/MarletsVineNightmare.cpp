#include "MarletsVineNightmare.h"

#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "level/session/ILevelPlayStateReader.h"
#include "ui/views/effects/UIFadeUtility.h"
#include "ui/views/elements/ElementIds.h"

#include <algorithm>

// ---------------------------------------------------------------- the shadow
void MarletsVineNightmareBackgroundContent::Members(MemberList& m) {
    NightmareBackgroundContent::Members(m);
    m("shadow", shadow_);
    m("shadowImage", shadowImage_);
    m("shadowMoveDistanceRect", shadowMoveDistanceRect_);
    m("shadowSpeed", shadowSpeed_);
}

void MarletsVineNightmareBackgroundContent::Prepare(const ILevelPlayStateReader& playStateReader) {
    movesLeft_ = playStateReader.MovesLeft();
    const float way = shadowMoveDistanceRect_->GetRectangle().Size().x;
    shadowDistancePerMove_ = movesLeft_ < 1 ? 0 : way / float(movesLeft_);
    moveTowardsShadowPosition_ = shadow_->position;
}

// The shadow takes a step whenever the number of moves changes, even if it rises. It never goes
// back.
void MarletsVineNightmareBackgroundContent::OnUpdate() {
    if (!PlayState()) return;
    const int movesLeft = PlayState()->MovesLeft();
    if (std::exchange(movesLeft_, movesLeft) != movesLeft) {
        moveTowardsShadowPosition_.x += shadowDistancePerMove_;
        PlayDangerSound();
    }
    if (shadow_->position.x >= moveTowardsShadowPosition_.x) return;
    const float part = std::clamp(frameClock.step * shadowSpeed_, 0.0f, 1.0f);
    shadow_->position = shadow_->position + (moveTowardsShadowPosition_ - shadow_->position) * part;
}

Routine MarletsVineNightmareBackgroundContent::AnimateEndState() {
    shadow_->SetActive(false);
    return FinishScene();
}

Routine MarletsVineNightmareBackgroundContent::FadeOutCharacter(float wait, float duration) {
    std::vector<Routine> both;
    both.push_back(NightmareBackgroundContent::FadeOutCharacter(wait, duration));
    both.push_back(
        FiberHelper::RunDelayed(wait, UIFadeUtility::FadeAlpha(shadowImage_, 1, 0, duration)));
    return FiberHelper::RunParallel(std::move(both));
}

// ---------------------------------------------------------------- around the board
void MarletsVineNightmareGameViewContent::Members(MemberList& m) {
    NightmareGameViewContent::Members(m);
    m("waitBeforeFadingCutsceneCanvas", waitBeforeFadingCutsceneCanvas_);
}

std::string_view MarletsVineNightmareGameViewContent::BoardElement() const {
    return GameboardElementIds::GameboardFullScaler;
}

Routine MarletsVineNightmareGameViewContent::PlayRescue() {
    constexpr float secondsOfFade = 0.4f;
    std::vector<Routine> both;
    both.push_back(NightmareGameViewContent::PlayRescue());
    both.push_back(
        backgroundContent_->FadeOutCharacter(waitBeforeFadingCutsceneCanvas_, secondsOfFade));
    return FiberHelper::RunParallel(std::move(both));
}

Routine MarletsVineNightmareGameViewContent::ShowFailure() {
    std::vector<Routine> both;
    both.push_back(NightmareGameViewContent::ShowFailure());
    both.push_back(Dim(0, fadeAmount_));
    return FiberHelper::RunParallel(std::move(both));
}
