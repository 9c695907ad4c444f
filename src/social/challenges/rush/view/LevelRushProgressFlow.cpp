#include "LevelRushProgressFlow.h"

#include "LevelRushProgressView.h"
#include "social/challenges/rush/LevelRushRewardFlows.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

Routine LevelRushProgressFlow::Run() {
    if (!services_.assets.AreAssetsAvailable() || !services_.activator.IsActive()) return {};
    runId_ = services_.activator.FeatureInstanceId();
    view_ = services_.assets.GetAssetModel().CreateLevelRushProgressView();
    Connect();
    view_->Initialize(services_.icons, services_.state.Previous(), Rewards());
    return ShowDuring(services_.viewPresentation, view_, RunUntilClosed());
}

void LevelRushProgressFlow::Connect() {
    connections_.push_back(view_->Dismiss.Connect([this] { waitingForDismiss_ = false; }));
    connections_.push_back(view_->ClaimReward.Connect([this](int tier) { OnClaimReward(tier); }));
    connections_.push_back(view_->ClaimOutstandingRewards.Connect([this] { OnClaimAllRewards(); }));
}

// Keeps the view open until the player closes it, or until a merge ends or replaces the run. In any
// case, it stays until all presents have arrived.
Routine LevelRushProgressFlow::RunUntilClosed() {
    co_yield services_.viewPresentation.WaitForAnimatingViews();
    if (view_) view_->UpdateProgress(services_.state.Current(), Rewards());
    UpdateRewards();
    const auto staysOpen = [this] {
        return view_ && waitingForDismiss_ && services_.activator.FeatureInstanceId() == runId_;
    };
    while (staysOpen() || !fiberRunner_.IsDone()) {
        const bool hasExpired = services_.activator.HasExpired();
        if (std::exchange(hadExpired_, hasExpired) != hasExpired) UpdateRewards();
        fiberRunner_.Step();
        if (view_) view_->isBusy = !fiberRunner_.IsDone();
        if (staysOpen() && view_->AwaitsAnswer() && std::exchange(hasClaimed_, false))
            view_->ShowNextReward(Rewards());
        co_yield NextStep;
    }
    services_.state.OverwritePreviousWithCurrent();
}

std::vector<ViewReward> LevelRushProgressFlow::Rewards() const {
    return CreateViewRewards(services_.tiers, services_.rewards, services_.state.Current());
}

// Once the time is up, one button claims all remaining presents.
void LevelRushProgressFlow::UpdateRewards() {
    const bool showClaimAll = services_.activator.HasExpired() && services_.rewards.HasUnclaimed();
    if (view_) view_->RefreshRewards(Rewards(), showClaimAll);
}

// If another device has claimed the present in the meantime, this only updates the view. The track
// stays where it is until everything has come out of the letter box, and Quenby has arrived.
void LevelRushProgressFlow::OnClaimReward(int tier) {
    const LevelRushRewardFlows::Paid paid = services_.rewardFlows.Claim(tier);
    UpdateRewards();
    hasClaimed_ = true;
    if (paid)
        fiberRunner_.Run(
            services_.rewardFlows.RunFloatAwayFlow(paid, view_->RewardIconsAnchor(tier)));
}

void LevelRushProgressFlow::OnClaimAllRewards() {
    const LevelRushRewardFlows::Paid paid = services_.rewardFlows.ClaimAll();
    UpdateRewards();
    if (paid) fiberRunner_.Run(services_.rewardFlows.RunClaimFlow(paid));
}
