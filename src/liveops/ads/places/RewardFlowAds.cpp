/*
 * Offers a gift next to a reward in a single routine, OfferAd, which starts anew for each reward
 * view. It waits for the view's place, sets up the button, fades it in once the rewards are
 * visible and out when they are about to move. Two flags, set by events of the reward flow, tell
 * the routine when to go on. The video's rewards take a separate path through a handler, which
 * animates, distributes and saves them.
 */
#include "RewardFlowAds.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/fibers/fiber_helper.h"
#include "liveops/ads/rewarded/view/RewardedAdAnalytics.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "ui/views/tutorials/TutorialRegistries.h"

RewardFlowAds::RewardFlowAds(IRewardedAdsViewControllerFactory& viewControllerFactory,
                             IRewardFlowEvents& rewardFlowEvents,
                             IGameItemsDistributor& distributor)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      viewControllerFactory_(viewControllerFactory),
      distributor_(distributor),
      started_(rewardFlowEvents.RewardFlowStarted.Connect(
          [this] { rewardsShown_ = rewardsWillAnimate_ = false; })),
      shown_(rewardFlowEvents.RewardFlowRewardsShown.Connect([this] { rewardsShown_ = true; })),
      willAnimate_(rewardFlowEvents.RewardFlowRewardsWillAnimate.Connect(
          [this] { rewardsWillAnimate_ = true; })) {}

void RewardFlowAds::InitializeComponent(RewardView& view) {
    // A new view has to wait for its own events. Flags left over from the view before would let
    // the button fade in too early.
    rewardsShown_ = rewardsWillAnimate_ = false;
    // Lets TeardownComponent recognize an old view: if B appears while A is closing, the teardown
    // of A finds B here and leaves B's offer running.
    latestView_ = &view;
    offer_.Start(OfferAd(view));
}

// Takes a Ref, so that the first loop can notice that the view was destroyed while it waited.
Routine RewardFlowAds::OfferAd(Ref<RewardView> view) {
    while (view && view->SupportsAdsWidgetContext().empty()) co_yield NextStep;
    if (!view) co_return;
    const auto ads = viewControllerFactory_.CreateForSingleAd({});
    // Set up before SetupView, so that the controller is cleaned up however the routine ends, for
    // example when TeardownComponent terminates it.
    co_yield OnExit([ads] { ads->CleanUp(); });
    // The lambda gets a raw pointer, because a shared one would make the controller own itself
    // through its handler and never be freed. The routine keeps both alive together.
    const Connection received =
        ads->RewardsReceived.Connect([this, ads = ads.get()](const auto& rewards) {
            HandleAdsRewardsReceived(ads->CurrentWidget(), rewards);
        });
    ads->SetupView(*view);
    while (!ads->CurrentWidget() || !rewardsShown_) co_yield NextStep;
    co_yield FiberHelper::Wait(0.35f);
    ads->CurrentWidget()->AnimateFadeIn();
    co_yield ads->CurrentWidget()->WaitForAnimationToFinish();
    while (!rewardsWillAnimate_) co_yield NextStep;
    // The player may have started a video just before the rewards move. The button stays until
    // it's over, so that the gift can still open.
    co_yield ads->WaitForAnyRunningAds();
    ads->CurrentWidget()->AnimateFadeOut();
    co_yield ads->CurrentWidget()->WaitForAnimationToFinish();
}

// Starts the animation first, because it counts up from what the player had before. The rewards are
// saved together with the video, which is counted in this frame.
void RewardFlowAds::HandleAdsRewardsReceived(IRewardedAdsWidget* widget,
                                             const std::vector<GameItemAmount>& rewards) {
    const GameItemsPackage package{"Ads", rewards};
    // Without a widget only the animation is skipped, and the player still gets the rewards.
    if (widget) widget->AnimateRewardsReceived(package);
    distributor_.Distribute({package, "RewardFlowAds"});
    KorvanePlayerPrefs::WriteAtFrameEnd();
}

RewardFlowAdsTutorialCondition::RewardFlowAdsTutorialCondition(
    IRewardFlowEvents& rewardFlowEvents, IRewardedAdWidgetDisplayedEvents& widgetDisplayed,
    TutorialConditionRegistry& tutorialConditions)
    : started_(rewardFlowEvents.RewardFlowStarted.Connect([this] { wasShown_ = false; })),
      displayed_(widgetDisplayed.OnWidgetDisplayed.Connect(
          [this](const std::string&, const AdRewards&) { wasShown_ = true; })) {
    // Adds itself to the registry, unlike the conditions of the other places, whose composers do
    // it. By then both connections exist.
    tutorialConditions.Add(*this);
}
