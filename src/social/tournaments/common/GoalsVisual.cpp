#include "GoalsVisual.h"

#include "TournamentFeature.h"

namespace tournaments {
IGoalsVisual::VisualData GoalsVisualDataGatherer::GetData() const {
    const int score = leaderboard.Get().GetUserScore();
    GoalList sorted = goals.Get();
    const int most = sorted.empty() ? 0 : sorted.back().Amount;
    return {.oldScore = lastShownProgress.LastShownGoalProgress(),
            .newScore = score,
            .areAllGoalsClaimed = progression.AreAllGoalsClaimed(),
            .highestClaimedGoalIndex = progression.GetHighestClaimedGoalIndex(),
            .highestUnlockedIndex = progression.GetHighestUnlockedGoalIndex(score),
            .goalMaxAmount = most,
            .goals = std::move(sorted),
            .objectiveType = objectiveType.Get()};
}

void GoalsVisualController::Initialize(IGoalsVisual& goalsVisual) {
    goalsVisual_ = &goalsVisual;
    goalsVisual.Initialize();
}

Routine GoalsVisualController::Run(TournamentRequestError tournamentRequestError) {
    return tournamentRequestError == TournamentRequestError::NoError ? ShowAndPay() : Routine();
}

Routine GoalsVisualController::ShowAndPay() {
    const Connection tooltips = goalsVisual_->TooltipShown.Connect(
        [this](int index) { services_.tooltips.TooltipShown(index); });
    co_yield goalsVisual_->Run(services_.data.GetData());
    services_.lastShownProgress.SaveLastShownProgress();
    services_.claimer.ClaimGoalRewards(paidRewards_);
}
}  // namespace tournaments
