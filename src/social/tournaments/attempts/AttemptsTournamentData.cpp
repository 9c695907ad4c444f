#include "AttemptsTournamentData.h"

namespace tournaments {
static constexpr auto defaultRewardsDescription =
    "If no reward for the specific rank is defined the player gets this (for participating).";

void PointsForAttempt::Members(MemberList& m) {
    m("Attempts", Attempts);
    m("Points", Points, AtLeast(0));
}

void AttemptsTournamentConfig::Members(MemberList& m) {
    m("Enabled", FeatureEnabled);
    m("PointsForAttempt", PointsForAttempts);
    m("DefaultRewards", DefaultRewards, defaultRewardsDescription);
    m("Goals", Goals);
    m("TimesToShowInfoView", TimesToShowInfoView,
      "For how many feature instances the info view should be shown.");
}

void AttemptsTournamentMetaData::Members(MemberList& m) {
    m("MinimumHoursRemainingToActivate", MinimumHoursRemainingToActivate);
    m("DefaultRewards", DefaultRewards, defaultRewardsDescription);
    m("RankRewards", RankRewards);
    m("Goals", Goals);
    m("EnableIndividualGoals", EnableIndividualGoals);
    m("IndividualGoals", IndividualGoals);
}

void EndOfContentTournamentInstanceCustomData::Members(MemberList& m) {
    TournamentFeatureInstanceCustomData::Members(m);
    m("a", Attempts, AtLeast(0));
    m("s", Score, AtLeast(0));
    m("l", LevelProgress, AtLeast(0));
    m("hus", HasUnsubmittedScore);
    m("hsiv", HasSeenInfoView);
    m("lsggp", LastShownGoalProgress, AtLeast(0));
    m("hcgri", HighestClaimedRewardIndex, AtLeast(-1));
    m("nnls", NeedsNewLevelSequence);
    m("pis", ProgressionInSequence);
    m("lssi", LevelSequenceStartIndex);
    m("lssl", LastSequenceStartLevels);
    m("qgp", QualifyingGoalProgress);
    m("hcqr", HasClaimedQualifyingReward);
    m("lsqp", LastShownQualificationProgress);
    m("nl", NumberOfLevelsWhenStartingFeature);
}
}  // namespace tournaments
