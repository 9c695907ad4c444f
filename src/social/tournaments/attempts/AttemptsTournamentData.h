// A tournament in which each won level gives points, the more the fewer tries it took: its
// settings, what a run says, and what is remembered of one.
#pragma once
#include "social/tournaments/common/TournamentFeature.h"
#include "social/tournaments/common/TournamentGoals.h"

namespace tournaments {
// What a level won after so many lost tries is worth; 0 is the first try.
struct PointsForAttempt {
    int Attempts = 0, Points = 0;

    void Members(MemberList& m);
};
using PointsTable = std::vector<PointsForAttempt>;

struct AttemptsTournamentConfig {
    bool FeatureEnabled = false;
    PointsTable PointsForAttempts{{}};
    Items DefaultRewards;
    GoalList Goals;  // of all players together
    int TimesToShowInfoView = 0;

    void Members(MemberList& m);
};

// What isn't empty takes the place of the settings' own.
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
    int Attempts = 0;  // lost ones at the present level
    int Score = 0;
    int LevelProgress = 0;  // so many levels were won
    bool HasUnsubmittedScore = false;
    bool HasSeenInfoView = false;
    int LastShownGoalProgress = 0;
    int HighestClaimedRewardIndex = -1;  // of the goals of all together

    // Nobody asks for these; they are kept for programs that do.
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
