#include "RewardedAdsViewControllers.h"

#include "RewardedAdAnalytics.h"
#include "RewardedAdsSequenceViewController.h"
#include "RewardedAdsWidgetDatabase.h"
#include "RewardedAdsWidgets.h"
#include "liveops/ads/rewarded/IRewardedAdsController.h"
#include "persistence/device/IInternetConnectionStatus.h"

// ---------------------------------------------------------------- the button
void RewardedAdsViewController::SetupView(IRewardedAdsView& view) {
    if (view_) return;
    view_ = view;
    initializeAdsFiber_.Start(TryEnsureAd());
}

Routine RewardedAdsViewController::TryEnsureAd() {
    if (!services_.connectivity.IsConnected()) co_return;
    const std::string context = view_->SupportsAdsWidgetContext();
    rewardedAdsController_ = services_.rewardedAdsFactory.Create(context);
    IRewardedAdsController& ads = *rewardedAdsController_;
    if (!ads.HasAdToShow() && !ads.IsPreparingAd()) ads.PrepareAdForContext();
    while (ads.IsPreparingAd()) co_yield NextStep;
    const AdRewards* const rewards = ads.GetAdsSequence().GetRewardsForNextAd();
    if (!view_ || !ads.HasAdToShow() || !rewards) co_return;
    widget_ = CreateWidget(context);
    if (!widget_) co_return;
    view_->PositionAdsWidget(*widget_);
    HandleWidgetPlaced();
    widgetClicked_ = widget_->Clicked.Connect([this] { OnWidgetClick(); });
    services_.widgetDisplayed.OnWidgetDisplayed.Raise(ads.GetAdsContext(), *rewards);
}

void RewardedAdsViewController::CleanUp() {
    widget_ = {};
    widgetClicked_ = {};
    adsFiber_.Terminate();
    initializeAdsFiber_.Terminate();
}

// ---------------------------------------------------------------- the video
void RewardedAdsViewController::OnWidgetClick() {
    if (!IsRunningAd() && services_.connectivity.IsConnected()) adsFiber_.Start(RunAd());
}

Routine RewardedAdsViewController::WaitForAnyRunningAds() {
    while (IsRunningAd()) co_yield NextStep;
}

// Calls HandleCompletedAd in the step in which the video ends: see IAdsPresenter.
Routine RewardedAdsViewController::RunAd() {
    while (!initializeAdsFiber_.IsTerminated()) co_yield NextStep;
    while (rewardedAdsController_->IsPreparingAd()) co_yield NextStep;
    if (!rewardedAdsController_->HasAdToShow()) {
        rewardedAdsController_->PrepareAdForContext();
        co_return;
    }
    const EnumeratorResult<ShowRewardedAdResult> result;
    co_yield rewardedAdsController_->ShowRewardedAd(result);
    if (!result.value.completed) co_return;
    widgetClicked_ = {};
    co_yield HandleCompletedAd(result);
}

// ---------------------------------------------------------------- a single video
IRewardedAdsWidget* SingleRewardedAdViewController::CreateWidget(const std::string& context) {
    return RewardedAdsWidgetDatabase::TryCreateInstance<IRewardedAdsWidget>(context);
}

Routine SingleRewardedAdViewController::HandleCompletedAd(ShowRewardedAdResult result) {
    RewardsReceived.Raise(result.rewards);
    IRewardedAdsWidget* const widget = CurrentWidget();
    if (!widget || !options_.shouldFadeOutAfterRewardsReceived) co_return;
    widget->AnimateFadeOut();
    co_yield widget->WaitForAnimationToFinish();
}

// ---------------------------------------------------------------- several videos
IRewardedAdsWidget* SequenceRewardedAdsViewController::CreateWidget(const std::string& context) {
    sequenceWidget_ =
        RewardedAdsWidgetDatabase::TryCreateInstance<SequenceRewardedAdsWidget>(context);
    return sequenceWidget_.Get();
}

void SequenceRewardedAdsViewController::HandleWidgetPlaced() {
    sequenceWidget_->VisualizeInitialRewards(
        rewardedAdsController_->GetAdsSequence().GetRewardsForNextAd()->Rewards());
}

// Pays all rewards of each watched video, even if the video should only pay a random one.
Routine SequenceRewardedAdsViewController::HandleCompletedAd(ShowRewardedAdResult) {
    const IRewardedAdsSequence& sequence = rewardedAdsController_->GetAdsSequence();
    if (sequence.SequenceLength() > 1)
        co_yield RewardedAdsSequenceViewController(services_.viewPresentation,
                                                   services_.rewardedAdAnalytics)
            .Run(rewardedAdsController_);
    int term = 0;
    for (const AdRewards& rewards : sequence.GetRewardsForAllTerms())
        if (++term < sequence.CurrentSequenceTerm()) RewardsReceived.Raise(rewards.Rewards());
    if (sequenceWidget_)
        sequenceWidget_->VisualizeFinalSequenceRewards(rewardedAdsController_->GetAdsContext(),
                                                       sequence);
}
