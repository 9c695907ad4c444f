// A made-up team for designing the main view. TeamCollection.Sample shows it.
#pragma once
#include "TeamCollectionViews.h"
#include "social/teams/Team.h"

struct TeamCollectionMainViewUxData {
    static constexpr auto path = "TeamCollection/MainViewSample";

    struct LeaderboardEntry {
        std::string entryName;
        int points = 0;
        void Members(MemberList& m);
    };

    std::string teamName, teamBanner;
    LeaderboardEntry playerEntry;
    std::vector<LeaderboardEntry> leaderboardEntries;
    std::vector<TeamCollectionMilestone> milestones;
    std::vector<PresentsRewardPackage> leaderboardRewards;
    std::vector<TeamCollectionMilestoneProgressData> lastSeenProgress;

    void Members(MemberList& m);
    teams::Team Team() const;
    TeamCollectionMainViewData Data() const;
};
