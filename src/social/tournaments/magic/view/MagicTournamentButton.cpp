#include "MagicTournamentButton.h"

#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "liveops/entrypoints/FeatureButtonAnimators.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "ui/languages/L.h"

#include <algorithm>

namespace tournaments {
void MagicTournamentFeatureButton::Members(MemberList& m) {
    m("rank", rank_);
    m("rankValue", rankValue_);
    m("timer", timer_);
    m("claimLabel", claimLabel_, "Replaces the time if the first prize can be claimed");
    m("flyingTokensAnimator", flyingTokensAnimator_);
    m("bounceAnimator", bounceAnimator_);
    m("rankAnimator", rankAnimator_, "Plays \"Pulse\"");
}

void MagicTournamentFeatureButton::ShowRank(int rank) const {
    rank_->SetActive(true);
    rankValue_->Set(std::to_string(rank));
}

void MagicTournamentFeatureButton::SetClaimableState() const {
    timer_->SetActive(false);
    claimLabel_->SetActive(true);
}

void MagicTournamentFeatureButton::SetDefaultState() const {
    timer_->SetActive(true);
    claimLabel_->SetActive(false);
}

static Routine FlyThenBounce(Ref<FeatureButtonFlyingTokensAnimator> tokens,
                             Ref<FeatureButtonBounceAnimator> bounce, int points) {
    bounce->Animate();  // waits until the tokens have landed
    co_yield tokens->AnimateTokens(points);
}

Routine MagicTournamentFeatureButton::AnimateScore(int points) const {
    return FlyThenBounce(flyingTokensAnimator_, bounceAnimator_, points);
}

void MagicTournamentFeatureButton::AnimateRank() const {
    if (!rankAnimator_->IsPlaying()) rankAnimator_->Play("Pulse");
}

// ---------------------------------------------------------------- the timer
// After a run, shows the time left for a retry, but only once the player can buy one. Until then,
// it would look as if the run went on.
int MagicTournamentTimer::GetSecondsLeft() const {
    const ITimeLimitedTournamentTimeModel& time = system_.timeModel;
    const std::int64_t now = system_.activation.Now();
    std::int64_t end = time.TournamentJoinWindowEndTime();
    if (time.TournamentFinished())
        end = repeatChecker_.CanRepeatTournament() && rewards_.IsEndRewardReady() ? end : now;
    else if (system_.model.JoinedTournament())
        end = time.TournamentEndTimestamp();
    return int(std::clamp<std::int64_t>(end - now, 0, std::numeric_limits<int>::max()));
}

std::string MagicTournamentTimer::CustomLabel() const { return L::Get("Ended"); }

// ---------------------------------------------------------------- the side button
MagicTournamentSideButton::MagicTournamentSideButton(const MagicTournamentButtonServices& services)
    : services_(services),
      scoreUpdated_(services.flows.system.events.ScoreUpdated.Connect(
          [this] { readyToPlayAnimations_ = true; })),
      refreshRequested_(
          services.flows.system.events.RefreshFeatureButton.Connect([this] { UpdateVisuals(); })) {}

// Hidden until the player has seen the intro, when there's nothing left to do, and while a prize
// waits for another profile.
bool MagicTournamentSideButton::CanBeShown() const {
    const MagicTournamentSystem& system = services_.flows.system;
    const MagicTournamentViewModel& seen = system.viewModel;
    if (!system.activation.IsFeatureActiveAndValid() || !seen.IntroViewShown() ||
        (seen.TimesEndViewShown() >= 2 && services_.rewards.EndRewardClaimed() &&
         !services_.flows.repeatChecker.CanRepeatTournament()) ||
        services_.flows.HasPrizeOfOtherProfile())
        return false;
    return !system.timeModel.TournamentJoinWindowFinished() ||
           (system.model.JoinedTournament() && !services_.rewards.EndRewardClaimed());
}

FeatureSideButtonInstance* MagicTournamentSideButton::CreateInstance(Node& parent) {
    auto& button = services_.assets.GetAssetModel().CreateMagicTournamentFeatureButton(parent);
    button.Owner().name = Id();
    button_ = button;
    pressed_ = button.ButtonPressed.Connect([this] { OnPressed(); });
    updated_ = button.Updated.Connect([this] {  // the run may end while it's visible
        if (showsEnd_ != services_.flows.system.timeModel.TournamentFinished()) UpdateVisuals();
    });
    UpdateVisuals();
    services_.animators.Register(*this);
    return &button;
}

void MagicTournamentSideButton::DestroyInstance(FeatureSideButtonInstance& instance) {
    services_.animators.Unregister(*this);
    button_ = {};
    instance.Owner().Destroy();
}

void MagicTournamentSideButton::UpdateVisuals() {
    if (!button_) return;
    showsEnd_ = services_.flows.system.timeModel.TournamentFinished();
    const ITimeLimitedTournamentModel& model = services_.flows.system.model;
    const int rank = model.Rank();
    if (model.JoinedTournament() && rank >= 1)
        button_->ShowRank(rank);
    else
        button_->HideRank();
    if (rank == 1 && showsEnd_ && !services_.rewards.EndRewardClaimed())
        button_->SetClaimableState();
    else
        button_->SetDefaultState();
}

void MagicTournamentSideButton::OnPressed() {
    const MagicTournamentSystem& system = services_.flows.system;
    const bool isOver = system.timeModel.TournamentFinished();
    const bool isSettled =
        services_.rewards.EndRewardClaimed() && system.viewModel.TimesEndViewShown() > 0;
    if (!services_.flows.connection.IsConnected())
        fiber_.Start(services_.flows.screens.ShowErrorView());
    else if (!system.model.JoinedTournament() && system.timeModel.TournamentJoinWindowFinished())
        return;
    else if (!isOver || (isSettled && services_.flows.repeatChecker.CanRepeatTournament()))
        fiber_.Start(services_.launcher.LaunchStartFlow());
    else
        fiber_.Start(services_.launcher.LaunchEndFlow());
}

Routine MagicTournamentSideButton::PlayAnimations() {
    const ITimeLimitedTournamentModel& model = services_.flows.system.model;
    co_yield OnExit([this] { readyToPlayAnimations_ = false; });
    UpdateVisuals();
    if (!button_) co_return;
    if (model.Rank() != model.LastRank()) button_->AnimateRank();
    if (const int points = model.Score() - model.LastScore(); points > 0)
        co_yield button_->AnimateScore(points);
}
}  // namespace tournaments
