#include "FloorIsLavaViews.h"

#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/InfoViewShowAnimation.h"

#include <algorithm>

static void UpdatePivotsActiveState(const std::vector<Ref<Node>>& pivots, bool isActive) {
    for (const Ref<Node>& pivot : pivots) pivot->SetActive(isActive);
}

// ---------------------------------------------------------------- the invitation
void FloorIsLavaIntroView::Members(MemberList& m) {
    m("hasCooldownPivots", hasCooldownPivots_, "Shown during the pause");
    m("canActivatePivots", canActivatePivots_, "Shown when a sprint can begin");
    m("isOverPivots", isOverPivots_, "Shown when the time of the run is over");
}

void FloorIsLavaIntroView::Actions(ActionList& a) {
    a("InvokeContinue", [this] { Continue.Raise(); });
    a("InvokeDismiss", [this] { Dismiss.Raise(); });
}

void FloorIsLavaIntroView::UpdateVisuals(const FloorIsLavaIntroViewData& data) const {
    UpdatePivotsActiveState(hasCooldownPivots_, data.HasCooldown && !data.IsOver);
    UpdatePivotsActiveState(canActivatePivots_, !data.HasCooldown && !data.IsOver);
    UpdatePivotsActiveState(isOverPivots_, data.IsOver);
}

// ---------------------------------------------------------------- the lobby
void FloorIsLavaLobbyView::Members(MemberList& m) {
    m("rewardText", rewardText_);
    m("playerCounter", playerCounter_);
    m("avatarContainer", avatarContainer_);
    m("animationDelay", animationDelay_);
    m("avatarSpawnDuration", avatarSpawnDuration_,
      "Each face starts half of this time after the previous one");
    m("counterAnimationDuration", counterAnimationDuration_);
    m("avatarSpawnAnimationCurve", avatarSpawnAnimationCurve_);
    m("counterAnimationCurve", counterAnimationCurve_);
}

void FloorIsLavaLobbyView::Actions(ActionList& a) {
    a("InvokeContinue", [this] {
        if (AwaitsAnswer()) Continue.Raise();
    });
}

void FloorIsLavaLobbyView::InitializeView(const FloorIsLavaLobbyData& data) {
    participants_ = int(data.Participants.size());
    playerCounter_->UpdateVisuals({0, participants_});
    rewardText_->Set(std::to_string(data.RewardAmount));
    avatarContainer_->UpdateAvatars(data.Participants);
    UpdatePivotsActiveState(avatarContainer_->UserImages(), false);
}

void FloorIsLavaLobbyView::AnimateView() {
    animationFiber_.Start(StartViewAnimation());
    hasStarted_ = true;
}

Routine FloorIsLavaLobbyView::StartViewAnimation() const {
    if (animationDelay_ > 0) co_yield FiberHelper::Wait(animationDelay_);
    co_yield FiberHelper::RunParallel({IncreaseCounter(), SpawnAvatars()});
}

Routine FloorIsLavaLobbyView::IncreaseCounter() const {
    return FiberAnimation::Animate(counterAnimationDuration_, counterAnimationCurve_,
                                   [counter = playerCounter_, all = participants_](float part) {
                                       const int come =
                                           int(float(all) * std::clamp(part, 0.0f, 1.0f));
                                       if (counter) counter->UpdateVisuals({come, all});
                                   });
}

Routine FloorIsLavaLobbyView::SpawnAvatars() const {
    std::vector<Routine> spawns;
    for (const Ref<Node>& face : avatarContainer_->UserImages())
        spawns.push_back(GetScaleAvatarAnimation(face, int(spawns.size())));
    return FiberHelper::RunParallel(std::move(spawns));
}

Routine FloorIsLavaLobbyView::GetScaleAvatarAnimation(Ref<Node> face, int currentIndex) const {
    co_yield FiberHelper::Wait(avatarSpawnDuration_ * 0.5f * float(currentIndex));
    if (!face) co_return;
    face->SetActive(true);
    co_yield FiberAnimation::ScaleTransform(face, {0, 0, 0}, {1, 1, 1}, avatarSpawnAnimationCurve_,
                                            avatarSpawnDuration_);
}

// ---------------------------------------------------------------- the prize
void FloorIsLavaRewardView::Members(MemberList& m) {
    m("maxReward", maxReward_);
    m("rewardShare", rewardShare_);
    m("sharedRewardDescription", sharedRewardDescription_, "{0} is the number of other winners");
    m("avatarContainer", avatarContainer_);
    m("singleWinnerPivots", singleWinnerPivots_);
    m("multipleWinnersPivots", multipleWinnersPivots_);
}

void FloorIsLavaRewardView::UpdateVisuals(const FloorIsLavaRewardViewData& data) const {
    const int others = int(data.Winners.size()) - 1;
    maxReward_->Set(std::to_string(data.MaxRewards));
    rewardShare_->Set(std::to_string(data.Share));
    sharedRewardDescription_->Set(Format(sharedRewardDescription_->Get(), others));
    avatarContainer_->UpdateAvatars(data.Winners);
    UpdatePivotsActiveState(singleWinnerPivots_, others == 0);
    UpdatePivotsActiveState(multipleWinnersPivots_, others != 0);
}

// ---------------------------------------------------------------- how it works
void FloorIsLavaInfoView::Members(MemberList& m) {
    m("infoViewShowAnimation", infoViewShowAnimation_);
    m("startText", startText_);
    m("endText", endText_);
    m("bottomText", bottomText_);
    m("prizeGemsText", prizeGemsText_);
}

// Replaces every {0}, because translations may repeat it.
static std::string WithNumber(std::string text, int number) {
    constexpr std::string_view place = "{0}";
    for (std::size_t at = 0; (at = text.find(place, at)) != text.npos;)
        text.replace(at, place.size(), std::to_string(number));
    return text;
}

void FloorIsLavaInfoView::UpdateVisuals(int startingPlayers, int prize, int sprintCount) const {
    infoViewShowAnimation_->AnimateInfoView();
    startText_->Set(WithNumber(L::Get("Start with {0} players!"), startingPlayers));
    endText_->Set(WithNumber(L::Get("Win your share of {0} gems!"), prize));
    bottomText_->Set(WithNumber(L::Get("You will fail the challenge if you fail a level! Beat {0} "
                                       "levels to complete the challenge!"),
                                sprintCount));
    prizeGemsText_->Set(std::to_string(prize));
}
