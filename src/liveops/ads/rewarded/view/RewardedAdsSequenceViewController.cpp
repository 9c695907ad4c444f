#include "RewardedAdsSequenceViewController.h"

#include "RewardedAdAnalytics.h"
#include "RewardedAdsSequenceView.h"
#include "foundation/time/clock.h"
#include "liveops/ads/rewarded/RewardedAdsController.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

namespace {
struct SequenceVisit {
    std::shared_ptr<IRewardedAdsController> ads;
    IRewardedAdAnalytics& analytics;
    Ref<RewardedAdsSequenceView> view;
    bool isWatching = false;  // true while watching or waiting for a video

    void LogOffer() const {
        analytics.PlacementDisplayedEvent(ads->GetAdsContext(),
                                          ads->GetAdsSequence().GetRewardsForNextAd());
    }
    bool HasNoMoreAds() const { return !ads->HasAdToShow() && !ads->IsPreparingAd(); }
};
using Visit = std::shared_ptr<SequenceVisit>;

// Waits if the next video is still being prepared.
Routine WaitForCachedAds(Visit visit) {
    if (visit->ads->HasAdToShow()) co_return;
    visit->view->VisualizeWaitingForAd();
    co_yield OnExit([view = visit->view] {
        if (view) view->StopWaitingForAd();
    });
    for (float waited = 0; waited < RewardedAdsController::videoTimeout &&
                           !visit->ads->HasAdToShow() && visit->ads->IsPreparingAd() && visit->view;
         waited += frameClock.step)
        co_yield NextStep;
}

Routine WatchNext(Visit visit) {
    visit->isWatching = true;
    co_yield OnExit([visit] { visit->isWatching = false; });
    co_yield WaitForCachedAds(visit);
    const EnumeratorResult<ShowRewardedAdResult> result;
    co_yield visit->ads->ShowRewardedAd(result);
    visit->isWatching = false;
    if (!result.value.completed || !visit->view) co_return;
    visit->LogOffer();
    co_yield visit->view->UpdateVisualsForSequence(visit->ads->GetAdsSequence());
}

// Players can't claim while they watch or wait for a video, but they can while the button is still
// moving. Once there are no more videos, the watch button is hidden, so that it can't be pressed in
// vain.
Routine WaitUntilClaimed(Visit visit) {
    const Ref<RewardedAdsSequenceView> view = visit->view;
    const auto watching = std::make_shared<Fiber>();
    co_yield OnExit([watching] { watching->Terminate(); });
    bool isClaimed = false;
    const Connection claims = view->Claim.Connect([&] { isClaimed = !visit->isWatching; });
    const Connection watches = view->WatchAd.Connect([&] {
        if (watching->IsTerminated() && !visit->ads->GetAdsSequence().CompletedSequence())
            watching->Start(WatchNext(visit));
    });
    while (view && !isClaimed) {
        if (watching->IsTerminated() && view->CanWatchAds() && visit->HasNoMoreAds())
            watching->Start(view->HideWatchButton());
        co_yield NextStep;
    }
}

Routine Show(Visit visit, IViewPresentation* presentation) {
    co_yield CloseAtExit(*presentation, visit->view);
    presentation->ShowView(*visit->view);
    visit->LogOffer();
    visit->view->InitializeVisualsForSequence(visit->ads->GetAdsSequence());
    co_yield presentation->WaitForAnimatingViews();
    if (visit->view) co_yield WaitUntilClaimed(visit);
}
}  // namespace

Routine RewardedAdsSequenceViewController::Run(
    std::shared_ptr<IRewardedAdsController> controller) const {
    auto& view = CreateView<RewardedAdsSequenceView>(RewardedAdsSequenceView::path);
    return Show(std::make_shared<SequenceVisit>(std::move(controller), rewardedAdAnalytics_, view),
                &viewPresentation_);
}
