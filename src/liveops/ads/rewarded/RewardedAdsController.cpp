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
    if (!adsPresenter.CanShowAd(context_)) adsPresenter.PrepareAds();
}

bool RewardedAdsController::HasAdToShow() const {
    return !sequence_->CompletedSequence() && adsPresenter_.CanShowAd(context_);
}

// ---------------------------------------------------------------- the next one
void RewardedAdsController::PrepareAdForContext() {
    if (!IsPreparingAd() && !adsPresenter_.CanShowAd(context_))
        prepareAdFiber_.Start(WaitForPreparedAd());
}

Routine RewardedAdsController::WaitForPreparedAd() {
    if (!adsPresenter_.IsPreparingAdsForContext(context_)) adsPresenter_.PrepareAds();
    for (float waited = 0; waited < patience && adsPresenter_.IsPreparingAdsForContext(context_);
         waited += frameClock.step)
        co_yield NextStep;
}

// While the present one plays.
Routine RewardedAdsController::PrepareAdForNextTerm() {
    co_yield FiberHelper::Wait(0.5f);
    if (!IsPreparingAd()) prepareAdFiber_.Start(WaitForPreparedAd());
}

// ---------------------------------------------------------------- the show
// Ends in the step in which the video does: see IAdsPresenter.
Routine RewardedAdsController::ShowRewardedAd(EnumeratorResult<ShowRewardedAdResult> result) {
    result.value = {};
    while (IsPreparingAd()) co_yield NextStep;
    if (!HasAdToShow()) co_return;
    events_.InvokeAdPresented(context_);
    nextTermFiber_.Start(PrepareAdForNextTerm());
    const EnumeratorResult<ShowAdResult> shown;
    co_yield adsPresenter_.ShowAd(context_, shown);
    result.value = Finish(shown.value.completed);
    PrepareAdForContext();
}

// An empty list gives an item without an id.
static std::vector<GameItemAmount> GetRandomRewardFromList(
    const std::vector<WeightedGameItemAmount>& rewards) {
    Lottery<GameItemAmount> lottery;
    for (const WeightedGameItemAmount& reward : rewards)
        lottery.Add(float(reward.weight), reward.gameItemAmount);
    return {lottery.PickRandomItem(false)};
}

// Whether there are more is asked before the sequence steps on.
ShowRewardedAdResult RewardedAdsController::Finish(bool completed) {
    const AdRewards& term = *sequence_->GetRewardsForNextAd();
    ShowRewardedAdResult result{completed, adsPresenter_.CanShowAd(context_), term.Rewards()};
    if (!completed) {
        events_.InvokeAdFailed(context_);
        return result;
    }
    if (term.useRandomWeightedReward)
        result.rewards = GetRandomRewardFromList(term.weightedRewards);
    events_.InvokeAdCompleted(context_, term);
    sequence_->StepToNextTerm();
    return result;
}

Routine DummyRewardedAdsController::ShowRewardedAd(EnumeratorResult<ShowRewardedAdResult> result) {
    result.value = {};
    co_return;
}
