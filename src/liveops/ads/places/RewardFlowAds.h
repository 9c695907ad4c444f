// Where a reward is shown, a small gift may stand beside it: a video opens it.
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

// One at a time: the next view of a reward ends what goes on in the one before, which may still be
// there for a moment.
class RewardFlowAds : ComponentLifecycleHandler<RewardView> {
public:
    RewardFlowAds(IRewardedAdsViewControllerFactory& viewControllerFactory,
                  IRewardFlowEvents& rewardFlowEvents, IGameItemsDistributor& distributor);

private:
    void InitializeComponent(RewardView& view) override;
    void TeardownComponent(RewardView& view) override {
        if (&view == latest_) offer_.Terminate();
    }
    Routine Offer(Ref<RewardView> view);
    void HandleAdsRewardsReceived(IRewardedAdsWidget* widget,
                                  const std::vector<GameItemAmount>& rewards);

    IRewardedAdsViewControllerFactory& viewControllerFactory_;
    IGameItemsDistributor& distributor_;
    // Kept from the flow's start on: rewards that need no time are shown before anybody listens.
    bool rewardsShown_ = false, rewardsWillAnimate_ = false;
    const Connection started_, shown_, willAnimate_;
    const RewardView* latest_ = nullptr;  // only to be compared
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
    bool wasShown_ = false;  // a button for a video, since the last reward began to be shown
    const Connection started_, displayed_;
};
