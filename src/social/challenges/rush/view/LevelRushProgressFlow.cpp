#include "LevelRushProgressFlow.h"

#include "LevelRushProgressView.h"
#include "social/challenges/rush/LevelRushRewardFlows.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

Routine LevelRushProgressFlow::Run() {
    if (!s_.assets.AreAssetsAvailable() || !s_.activator.IsActive()) return {};
    runId_ = s_.activator.FeatureInstanceId();
    view_ = s_.assets.GetAssetModel().CreateLevelRushProgressView();
    Connect();
    view_->Initialize(s_.icons, s_.state.Previous(), Rewards());
    return ShowDuring(s_.viewPresentation, view_, Stay());
}

void LevelRushProgressFlow::Connect() {
    connections_.push_back(view_->Dismiss.Connect([this] { waitingForDismiss_ = false; }));
    connections_.push_back(view_->ClaimReward.Connect([this](int tier) { OnClaimReward(tier); }));
    connections_.push_back(view_->ClaimOutstandingRewards.Connect([this] { OnClaimAllRewards(); }));
}

// Keeps the view open until the player closes it, or until a merge ends or replaces the run. In any
// case, it stays until all presents have arrived.
Routine LevelRushProgressFlow::Stay() {
    co_yield s_.viewPresentation.WaitForAnimatingViews();
    if (view_) view_->UpdateProgress(s_.state.Current(), Rewards());
    UpdateRewards();
    const auto staysOpen = [this] {
        return view_ && waitingForDismiss_ && s_.activator.FeatureInstanceId() == runId_;
    };
    while (staysOpen() || !fiberRunner_.IsDone()) {
        const bool hasExpired = s_.activator.HasExpired();
        if (std::exchange(hadExpired_, hasExpired) != hasExpired) UpdateRewards();
        fiberRunner_.Step();
        if (view_) view_->isBusy = !fiberRunner_.IsDone();
        co_yield NextStep;
    }
    s_.state.OverwritePreviousWithCurrent();
}

std::vector<ViewReward> LevelRushProgressFlow::Rewards() const {
    return CreateViewRewards(s_.tiers, s_.rewards, s_.state.Current());
}

// Once the time is up, one button claims all remaining presents.
void LevelRushProgressFlow::UpdateRewards() {
    const bool showClaimAll = s_.activator.HasExpired() && s_.rewards.HasUnclaimed();
    if (view_) view_->RefreshRewards(Rewards(), showClaimAll);
}

// If another device has claimed the present in the meantime, this only updates the view.
void LevelRushProgressFlow::OnClaimReward(int tier) {
    const LevelRushRewardFlows::Paid paid = s_.rewardFlows.Claim(tier);
    UpdateRewards();
    if (paid) fiberRunner_.Run(s_.rewardFlows.FloatAway(paid, view_->RewardIconsAnchor(tier)));
}

void LevelRushProgressFlow::OnClaimAllRewards() {
    const LevelRushRewardFlows::Paid paid = s_.rewardFlows.ClaimAll();
    UpdateRewards();
    if (paid) fiberRunner_.Run(s_.rewardFlows.Unpack(paid));
}
