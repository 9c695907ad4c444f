#include "LumoraEocShownProgress.h"

namespace tournaments {
int LumoraEocShownProgress::LastShownLeaderboardRank() const {
    const auto run = activation_.Data();
    return run ? run->LastShownLeaderboardRank : 0;
}

void LumoraEocShownProgress::SetLastShownLeaderboardRank(int value) {
    const auto run = activation_.Data();
    if (!run) return;
    run->LastShownLeaderboardRank = value;
    activation_.Save();
}

int LumoraEocShownProgress::LastShownIndividualGoalProgress() const {
    const auto run = activation_.Data();
    return run ? run->LastShownIndividualGoalProgress : 0;
}

void LumoraEocShownProgress::SetLastShownIndividualGoalProgress(int value) {
    const auto run = activation_.Data();
    if (!run) return;
    run->LastShownIndividualGoalProgress = value;
    activation_.Save();
}

bool LumoraEocShownProgress::HasGoalToAnimate() const {
    const auto board = updater_.MostRecentLeaderboard();
    const int shown = LastShownIndividualGoalProgress();
    return board && shown < ownGoals_.GetMaxGoalAmount() && shown < board->GetUserScore();
}
}  // namespace tournaments
