#include "AttemptsTournamentRewards.h"

namespace tournaments {
bool AttemptsTournamentRewards::HasClaimedTournamentReward() const {
    const AttemptsTournamentRun run = activation.GetInstanceCustomData();
    return run && run->HasClaimedTournamentReward;
}

void AttemptsTournamentRewards::ClaimTournamentReward() {
    const AttemptsTournamentRun run = activation.GetInstanceCustomData();
    if (!run) return;
    run->HasClaimedTournamentReward = true;
    activation.Save();
}

int AttemptsTournamentShownProgressInfo::LastShownGroupGoalProgress() const {
    const AttemptsTournamentRun run = activation_.GetInstanceCustomData();
    return run ? run->LastShownGoalProgress : 0;
}

void AttemptsTournamentShownProgressInfo::SetLastShownGroupGoalProgress(int value) {
    const AttemptsTournamentRun run = activation_.GetInstanceCustomData();
    if (!run) return;
    run->LastShownGoalProgress = value;
    activation_.Save();
}

bool AttemptsTournamentShownProgressInfo::HasGroupGoalToAnimate() const {
    const auto board = updater_.MostRecentLeaderboard();
    return board && board->GetTotalScore() != LastShownGroupGoalProgress();
}

bool AttemptsTournamentShownProgressInfo::HasGroupGoalRewardToShow() const {
    const auto board = updater_.MostRecentLeaderboard();
    return board && goals_.HasGoalToClaim(board->GetTotalScore());
}
}  // namespace tournaments
