// Shows all videos of a place side by side, with their rewards. Players watch some of them, then
// take what they've earned.
#pragma once
#include "RewardedAdsWidgets.h"
#include "engine/canvas/text.h"
#include "engine/node/template_path.h"
#include "ui/views/stack/GenericView.h"

struct AdRewards;

class RewardedAdsSequenceVisualItem : public Component {
public:
    void Members(MemberList& m) override;
    void SetRewardVisuals(const AdRewards& rewards, bool alreadyClaimed, IRewardIconFactory& icons,
                          bool shouldConnectToPrevious);
    void UpdatedClaimedStatus(bool claimed) const;

private:
    Ref<Node> reward_, claimedBackground_, checkmark_, connectorImage_;
};

class RewardedAdsSequenceView : public GenericView, public IInjectRewardIcons {
public:
    static constexpr auto path = "RewardedAds/RewardedAdsSequenceView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Inject(IRewardIconFactory& icons) override { icons_ = &icons; }
    bool AwaitsAnswer() const override { return !waitingForAd_; }

    Event<> WatchAd, Claim;

    void InitializeVisualsForSequence(const IRewardedAdsSequence& sequence);
    Routine UpdateVisualsForSequence(const IRewardedAdsSequence& sequence);
    Routine HideWatchButton();  // call this when there are no more videos
    bool CanWatchAds() const { return canWatchAds_; }
    void VisualizeWaitingForAd() { SetWaitingForAd(true); }
    void StopWaitingForAd() { SetWaitingForAd(false); }

private:
    void SetWaitingForAd(bool isWaiting);
    void UpdateWatchButtonReward(const IRewardedAdsSequence& sequence);

    TemplatePath rewardItemTemplate_;
    Ref<Node> layout_, claimButton_, claimButtonCenterPivot_, watchAdButton_, waitForAdSpinner_;
    Ref<Text> stateLabel_, watchMoreAdsForRewardsText_;
    Ref<Node> nextReward_;  // on the watch button
    std::vector<Ref<RewardedAdsSequenceVisualItem>> visualRewards_;
    bool canWatchAds_ = true, waitingForAd_ = false;
    IRewardIconFactory* icons_ = nullptr;
};
