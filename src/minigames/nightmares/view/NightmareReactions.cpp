#include "NightmareReactions.h"

#include "board/regions/ScrollingLevelAttempt.h"
#include "foundation/time/clock.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"

#include <algorithm>
#include <cmath>

static const ScrollingLevelAttemptData* ScrollingDataOf(const ILevelSessionData& session) {
    return session.GetCustomData<ILevelPlayStateReader>()
        ->Attempt()
        .Get<ScrollingLevelAttemptData>();
}

// ---------------------------------------------------------------- the face
void VisualNightmareAnimationReactions::Members(MemberList& m) {
    m("character", character_);
    m("animationValues", animationValues_);
    m("minTimeBetweenAnimations", minTimeBetweenAnimations_);
}

// The character ignores requests until it's loaded, so the first animation is requested again.
void VisualNightmareAnimationReactions::Initialize(const ILevelSessionData& data) {
    constexpr float secondsUntilSheIsThere = 0.25f;
    levelAttemptData_ = ScrollingDataOf(data);
    UpdateAnimations();
    currentAnimation_ = -1;
    animationCountDown_ = secondsUntilSheIsThere;
}

void VisualNightmareAnimationReactions::OnUpdate() {
    if (animationCountDown_ <= 0) {
        UpdateAnimations();
        animationCountDown_ = minTimeBetweenAnimations_;
    }
    animationCountDown_ -= frameClock.step;
}

int VisualNightmareAnimationReactions::FindBest(const std::vector<CharacterAnimationValue>& entries,
                                                float distance) {
    const auto best = std::ranges::min_element(
        entries, {},
        [distance](const CharacterAnimationValue& one) { return std::abs(distance - one.value); });
    return best == entries.end() ? -1 : int(best - entries.begin());
}

void VisualNightmareAnimationReactions::UpdateAnimations() {
    constexpr float crossFade = 0.1f;
    if (!levelAttemptData_ || !character_) return;
    const int best = FindBest(animationValues_, levelAttemptData_->NormalizedDistanceToFailZone());
    if (best < 0 || std::exchange(currentAnimation_, best) == best) return;
    const CharacterAnimationValue& wanted = animationValues_[std::size_t(best)];
    character_->RequestAnimationChange({wanted.bodyAnimation, wanted.faceAnimation, crossFade});
}

// ---------------------------------------------------------------- the sliding picture
void VisualNightmareProgress::Initialize(const ILevelSessionData& data) {
    levelAttemptData_ = ScrollingDataOf(data);
}

void VisualNightmareProgress::OnUpdate() {
    constexpr float wholeWay = -500;  // from Chase to the tub in Fish/GameViewContent.json
    if (!levelAttemptData_) return;
    const Vector3 target{(1 - levelAttemptData_->NormalizedDistanceToFailZone()) * wholeWay, 0, 0};
    const float part = std::clamp(frameClock.step * levelAttemptData_->ScrollSpeed(), 0.0f, 1.0f);
    pivot_->position = pivot_->position + (target - pivot_->position) * part;
}
