// The data of a tournament that gives points for winning levels, and more of them for fewer tries:
// its configuration, the calendar's settings for a run, and what is saved for a run.
#pragma once
#include "social/tournaments/common/TournamentFeature.h"
#include "social/tournaments/common/TournamentGoals.h"

namespace tournaments {
// The points for a level that was won after at least this many lost tries; 0 is the first try.
struct PointsForAttempt {
    int Attempts = 0, Points = 0;

    void Members(MemberList& m);
};
using PointsTable = std::vector<PointsForAttempt>;

struct AttemptsTournamentConfig {
    bool FeatureEnabled = false;
    PointsTable PointsForAttempts{{}};
    Items DefaultRewards;
    GoalList Goals;  // shared by all players
    int TimesToShowInfoView = 0;

    void Members(MemberList& m);
};

// Values that aren't empty replace those in the configuration.
struct AttemptsTournamentMetaData {
    int MinimumHoursRemainingToActivate = 0;
    Items DefaultRewards;
    RankRewardTable RankRewards;
    GoalList Goals;
    bool EnableIndividualGoals = true;
    GoalList IndividualGoals;

    void Members(MemberList& m);
};

struct EndOfContentTournamentInstanceCustomData : TournamentFeatureInstanceCustomData {
    int Attempts = 0;  // lost tries at the current level
    int Score = 0;
    int LevelProgress = 0;  // number of levels won
    bool HasUnsubmittedScore = false;
    bool HasSeenInfoView = false;
    int LastShownGoalProgress = 0;
    int HighestClaimedRewardIndex = -1;  // of the shared goals

    // Not used by this version, but kept for other versions that use them.
    bool NeedsNewLevelSequence = true;
    int ProgressionInSequence = 0, LevelSequenceStartIndex = 0;
    std::vector<int> LastSequenceStartLevels;
    int QualifyingGoalProgress = 0;
    bool HasClaimedQualifyingReward = false;
    int LastShownQualificationProgress = 0, NumberOfLevelsWhenStartingFeature = 0;

    void Members(MemberList& m) override;
};
using AttemptsTournamentRun = std::shared_ptr<EndOfContentTournamentInstanceCustomData>;  // or null
}  // namespace tournaments
