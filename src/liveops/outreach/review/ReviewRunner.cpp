#include "ReviewRunner.h"

#include "level/next/IMainLevels.h"
#include "liveops/outreach/IStoreLauncher.h"
#include "liveops/placements/QuestionTurn.h"

bool ReviewRunner::IsTimeToAsk(int level) const {
    const auto config = config_.Get();
    return persistentData_.GetShouldAskAgain() && config->Enabled && config->LevelInterval > 0 &&
           persistentData_.GetLastLevelShown() < level && level % config->LevelInterval == 0;
}

// Saves the level first, because players may quit instead of answering.
Routine ReviewRunner::Run(IPlacementViewMediator&) {
    const int level =
        mainLevels_.GetHumanNumberFromLevelIndex(mainLevels_.GetFarthestUnlockedLevelIndex());
    if (!questionTurn_.IsFree() || !IsTimeToAsk(level)) co_return;
    questionTurn_.Take();
    persistentData_.SetLastLevelShown(level);
    const EnumeratorResult<ReviewResult> review;
    co_yield flowFactory_.CreateReviewFlow(review);
    persistentData_.SetShouldAskAgain(review.value.RatingResult != ReviewResult::FIVE_STARS &&
                                      !review.value.DontAskAgain);
    if (review.value.RatingResult == ReviewResult::FIVE_STARS) {
        storeLauncher_.OpenStoreForUserReview();
        co_yield ShowRewards();
    }
    if (review.value.RatingResult == ReviewResult::FOUR_OR_LESS)
        co_yield feedBackRunner_.Run(review);
}

Routine ReviewRunner::ShowRewards() {
    const auto config = config_.Get();
    if (!config->CoinsRewardEnabled) co_return;
    co_yield flowFactory_.CreateRewardFlow(config->CoinsRewardAmount);
    persistentData_.SetWasRewarded(true);
}
