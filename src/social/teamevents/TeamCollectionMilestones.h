// The shelves that a team fills, and the chests at their ends.
#pragma once
#include "TeamCollectionRun.h"

#include <memory>

class TeamCollectionStandings;
struct IGameItemsDistributor;
struct IUserSettings;

// A shelf as it is shown.
struct TeamCollectionMilestoneData {
    bool CanClaim = false;  // the team has filled it
    bool HasClaimed = false;
    bool HasContributed = false;  // the player has a share in it
    int Id = 0;
    int RequiredPoints = 0;    // on this shelf alone
    int CurrentProgress = 0;   // of those
    int LastSeenProgress = 0;  // when the player looked last
    std::shared_ptr<const PresentsRewardPackage> Rewards;
};
using TeamCollectionMilestoneComponentData = std::vector<TeamCollectionMilestoneData>;

// The shelves of a team with so many points, before the eyes of somebody who has seen so much of
// it. Nobody has a share in them yet.
TeamCollectionMilestoneComponentData FillShelves(
    const std::vector<TeamCollectionMilestone>& milestones, int teamScore,
    const std::vector<TeamCollectionMilestoneProgressData>& lastSeen);

class TeamCollectionMilestones {
public:
    TeamCollectionMilestones(TeamCollectionRun& run, const TeamCollectionStandings& standings,
                             IGameItemsDistributor& distributor, IUserSettings& userSettings)
        : run_(run),
          standings_(standings),
          distributor_(distributor),
          userSettings_(userSettings) {}

    // Of the team's tier; without any settings there are three that every program knows.
    std::vector<TeamCollectionMilestone> GetMilestoneRewards() const;
    TeamCollectionMilestoneComponentData GetComponentData() const;
    int GetCurrentTierMaxPoints() const;
    bool HasFinishedAllMilestones() const;
    int GetMaxTier() const;
    void SetLastSeenMilestoneProgress(const TeamCollectionMilestoneComponentData& shown);

    // Marked and given in one call. Empty: it was done.
    std::string TryClaimRewards(int milestoneId);

    // For the player's rank, and for all chests that nobody has opened.
    std::vector<GameItemAmount> GetUnclaimedRewards() const;
    std::shared_ptr<PresentsRewardPackage> PrepareEnd() const;  // null: nothing is due
    void PayEnd();  // gives them and marks the end as paid, in one call
    const std::string& PaidEndOf() const { return paidEndOf_; }  // the run that it did that for

private:
    using Prizes = std::vector<GameItemsDistributionPackage>;
    GameItemsDistributionPackage PrizeOf(const PresentsRewardPackage& package,
                                         const std::string& name, const char* origin) const;
    std::string CommonName(const std::string& prize) const;
    bool WasPaid(const std::string& prize) const;
    bool IsClaimed(int milestoneId) const;
    Prizes DueAtEnd() const;

    TeamCollectionRun& run_;
    const TeamCollectionStandings& standings_;
    IGameItemsDistributor& distributor_;
    IUserSettings& userSettings_;
    std::string paidEndOf_;
};
