#include "RewardedAdsSequenceView.h"

#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"
#include "liveops/ads/rewarded/IRewardedAdsSequence.h"
#include "ui/languages/L.h"

// ---------------------------------------------------------------- one video
void RewardedAdsSequenceVisualItem::Members(MemberList& m) {
    m("reward", reward_);
    m("claimedBackground", claimedBackground_);
    m("checkmark", checkmark_);
    m("connectorImage", connectorImage_, "The line to the previous reward");
}

void RewardedAdsSequenceVisualItem::SetRewardVisuals(const AdRewards& rewards, bool alreadyClaimed,
                                                     IRewardIconFactory& icons,
                                                     bool shouldConnectToPrevious) {
    checkmark_->SetActive(false);
    claimedBackground_->SetActive(false);
    connectorImage_->SetActive(shouldConnectToPrevious);
    AddAdRewardIcon(icons, rewards.Rewards(), *reward_);
    UpdatedClaimedStatus(alreadyClaimed);
}

void RewardedAdsSequenceVisualItem::UpdatedClaimedStatus(bool claimed) const {
    if (!claimed) return;
    claimedBackground_->SetActive(true);
    checkmark_->SetActive(true);
}

// ---------------------------------------------------------------- all of them
void RewardedAdsSequenceView::Members(MemberList& m) {
    m("rewardItemTemplate", rewardItemTemplate_);
    m("layout", layout_);
    m("claimButton", claimButton_);
    m("claimButtonCenterPivot", claimButtonCenterPivot_);
    m("watchAdButton", watchAdButton_);
    m("waitForAdSpinner", waitForAdSpinner_);
    m("stateLabel", stateLabel_);
    m("watchMoreAdsForRewardsText", watchMoreAdsForRewardsText_);
    m("nextReward", nextReward_, "What the next video pays, on its button");
}

void RewardedAdsSequenceView::Actions(ActionList& a) {
    a("WatchAdClickRegistered", [this] {
        if (canWatchAds_ && !waitingForAd_) WatchAd.Raise();
    });
    a("ClaimClickRegistered", [this] {
        if (!waitingForAd_) Claim.Raise();
    });
}

void RewardedAdsSequenceView::InitializeVisualsForSequence(const IRewardedAdsSequence& sequence) {
    watchMoreAdsForRewardsText_->Set(L::Get("Watch another ad for another reward!"));
    int term = 0;
    for (const AdRewards& rewards : sequence.GetRewardsForAllTerms()) {
        auto& item = Assets::Create<RewardedAdsSequenceVisualItem>(rewardItemTemplate_, *layout_);
        ++term;
        item.SetRewardVisuals(rewards, term < sequence.CurrentSequenceTerm(), *icons_, term > 1);
        item.Owner().SetLayerRecursively(Owner().layer);
        visualRewards_.emplace_back(item);
    }
    UpdateWatchButtonReward(sequence);
}

void RewardedAdsSequenceView::UpdateWatchButtonReward(const IRewardedAdsSequence& sequence) {
    for (Node* const before : nextReward_->Children()) before->Destroy();
    if (const AdRewards* const next = sequence.GetRewardsForNextAd())
        AddAdRewardIcon(*icons_, next->Rewards(), *nextReward_);
}

void RewardedAdsSequenceView::SetWaitingForAd(bool isWaiting) {
    waitingForAd_ = isWaiting;
    waitForAdSpinner_->SetActive(isWaiting);
}

Routine RewardedAdsSequenceView::UpdateVisualsForSequence(const IRewardedAdsSequence& sequence) {
    int term = 0;
    for (const auto& item : visualRewards_)
        item->UpdatedClaimedStatus(++term < sequence.CurrentSequenceTerm());
    if (sequence.CompletedSequence()) return HideWatchButton();
    stateLabel_->Set(L::Get("Add more rewards!"));
    UpdateWatchButtonReward(sequence);
    return FiberHelper::RunParallel({});
}

// Hides the watch button, and moves the claim button to the middle.
Routine RewardedAdsSequenceView::HideWatchButton() {
    canWatchAds_ = false;
    watchAdButton_->SetActive(false);
    stateLabel_->Set(L::Get("Claim your rewards!"));
    watchMoreAdsForRewardsText_->Set(L::Get("Enjoy your rewards! Go beat that level!"));
    return FiberAnimation::MoveTransform(claimButton_, claimButton_->WorldPosition(),
                                         claimButtonCenterPivot_->WorldPosition(),
                                         Curve::EaseInOut(0, 0, 1, 1), 0.4f);
}
