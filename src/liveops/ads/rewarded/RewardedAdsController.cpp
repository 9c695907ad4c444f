/*
 * Takes a video from preparation to reward. ShowRewardedAd waits for a running preparation,
 * announces the video, plays it and lets Finish work out the rewards, while a second fiber
 * prepares the next video. The presenter knows whether a video can be shown, and the sequence
 * knows whether it still pays something; both must agree before one is shown.
 */
#include "RewardedAdsController.h"

#include "IAdsPresenter.h"
#include "IRewardedAdsEvents.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/random/lottery.h"
#include "foundation/time/clock.h"

RewardedAdsController::RewardedAdsController(std::string context, IAdsPresenter& adsPresenter,
                                             const RewardedAdsEvents& events,
                                             std::unique_ptr<IRewardedAdsSequence> sequence)
    : context_(std::move(context)),
      adsPresenter_(adsPresenter),
      events_(events),
      sequence_(std::move(sequence)) {
    // Doesn't start the fiber that IsPreparingAd reports on, so a caller who wants to follow the
    // preparation must call PrepareAdForContext.
    if (!adsPresenter.CanShowAd(context_)) adsPresenter.PrepareAds();
}

bool RewardedAdsController::HasAdToShow() const {
    return !sequence_->CompletedSequence() && adsPresenter_.CanShowAd(context_);
}

// ---------------------------------------------------------------- preparing the next video
void RewardedAdsController::PrepareAdForContext() {
    if (!IsPreparingAd() && !adsPresenter_.CanShowAd(context_))
        prepareAdFiber_.Start(WaitForPreparedAd());
}

// Ends when the presenter is done or after about 15 seconds, whether or not there is a video by
// then. CanShowAd tells.
Routine RewardedAdsController::WaitForPreparedAd() {
    if (!adsPresenter_.IsPreparingAdsForContext(context_)) adsPresenter_.PrepareAds();
    for (float waited = 0;
         waited < videoTimeout && adsPresenter_.IsPreparingAdsForContext(context_);
         waited += frameClock.step)
        co_yield NextStep;
}

// Runs while the current video plays.
Routine RewardedAdsController::PrepareNextAd() {
    co_yield FiberHelper::Wait(0.5f);
    // Unlike PrepareAdForContext, doesn't ask CanShowAd first, so a video that is ready doesn't
    // keep this from starting.
    if (!IsPreparingAd()) prepareAdFiber_.Start(WaitForPreparedAd());
}

// ---------------------------------------------------------------- showing a video
// Ends in the same step as the video: see IAdsPresenter.
Routine RewardedAdsController::ShowRewardedAd(EnumeratorResult<ShowRewardedAdResult> result) {
    // Cleared first, so that the early exit below reads as not completed and without rewards.
    result.value = {};
    while (IsPreparingAd()) co_yield NextStep;
    if (!HasAdToShow()) co_return;
    // The video counts towards the place's limit from here on, even if it isn't watched to the
    // end.
    events_.InvokeAdPresented(context_);
    nextAdFiber_.Start(PrepareNextAd());
    const EnumeratorResult<ShowAdResult> shown;
    co_yield adsPresenter_.ShowAd(context_, shown);
    result.value = Finish(shown.value.completed);
    PrepareAdForContext();
}

// Returns an item without an id if the list is empty.
static std::vector<GameItemAmount> GetRandomRewardFromList(
    const std::vector<WeightedGameItemAmount>& rewards) {
    Lottery<GameItemAmount> lottery;
    for (const WeightedGameItemAmount& reward : rewards)
        lottery.Add(float(reward.weight), reward.gameItemAmount);
    return {lottery.PickRandomItem(false)};
}

// Checks whether there are more videos before moving on to the next term.
ShowRewardedAdResult RewardedAdsController::Finish(bool completed) {
    // Not null, because HasAdToShow was true before the video. This only holds if nobody steps the
    // sequence while the video plays.
    const AdRewards& term = *sequence_->GetRewardsForNextAd();
    ShowRewardedAdResult result{completed, adsPresenter_.CanShowAd(context_), term.Rewards()};
    // The sequence stays at this term, so the next video offers the same rewards again.
    if (!completed) {
        events_.InvokeAdFailed(context_);
        return result;
    }
    if (term.useRandomWeightedReward)
        result.rewards = GetRandomRewardFromList(term.weightedRewards);
    // Raised before the step, so listeners still find the sequence at the term just watched. They
    // get the whole term, even if only one reward was drawn.
    events_.InvokeAdCompleted(context_, term);
    sequence_->StepToNextTerm();
    return result;
}

Routine DummyRewardedAdsController::ShowRewardedAd(EnumeratorResult<ShowRewardedAdResult> result) {
    result.value = {};
    co_return;
}
