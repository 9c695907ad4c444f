// Offers a small extra gift next to a reward. The player watches a video to open it.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"
#include "liveops/ads/rewarded/view/IRewardedAdsViewController.h"
#include "rewards/core/RewardView.h"
#include "ui/views/tutorials/ITutorialCondition.h"

struct IGameItemsDistributor;
struct IRewardFlowEvents;
struct IRewardedAdWidgetDisplayedEvents;
struct TutorialConditionRegistry;

// Only one view at a time has an offer. A new reward view ends the offer in the previous one, which
// may still be open for a moment.
class RewardFlowAds : ComponentLifecycleHandler<RewardView> {
public:
    RewardFlowAds(IRewardedAdsViewControllerFactory& viewControllerFactory,
                  IRewardFlowEvents& rewardFlowEvents, IGameItemsDistributor& distributor);

private:
    void InitializeComponent(RewardView& view) override;
    void TeardownComponent(RewardView& view) override {
        if (&view == latestView_) offer_.Terminate();
    }
    Routine OfferAd(Ref<RewardView> view);
    void HandleAdsRewardsReceived(IRewardedAdsWidget* widget,
                                  const std::vector<GameItemAmount>& rewards);

    IRewardedAdsViewControllerFactory& viewControllerFactory_;
    IGameItemsDistributor& distributor_;
    // Recorded from the start of the reward flow, because these events may be raised before OfferAd
    // waits for them.
    bool rewardsShown_ = false, rewardsWillAnimate_ = false;
    const Connection started_, shown_, willAnimate_;
    const RewardView* latestView_ = nullptr;  // only for comparison
    Fiber offer_;
};

class RewardFlowAdsTutorialCondition : public ITutorialCondition {
public:
    RewardFlowAdsTutorialCondition(IRewardFlowEvents& rewardFlowEvents,
                                   IRewardedAdWidgetDisplayedEvents& widgetDisplayed,
                                   TutorialConditionRegistry& tutorialConditions);
    std::string_view Id() const override { return "Ads/RewardFlowWithAds"; }
    bool CanRun() override { return wasShown_; }

private:
    bool wasShown_ = false;  // true if a video button has appeared in this reward flow
    const Connection started_, displayed_;
};
