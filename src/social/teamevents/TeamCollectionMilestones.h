// The shelves that a team fills during the team event, and the chests at their ends.
#pragma once
#include "TeamCollectionRun.h"

#include <memory>

class TeamCollectionStandings;
struct IGameItemsDistributor;
struct IUserSettings;

// A shelf, as the views show it.
struct TeamCollectionMilestoneData {
    bool CanClaim = false;  // the team has filled it
    bool HasClaimed = false;
    bool HasContributed = false;  // the player has brought points
    int Id = 0;
    int RequiredPoints = 0;    // on this shelf alone
    int CurrentProgress = 0;   // points on this shelf
    int LastSeenProgress = 0;  // what the player saw last
    std::shared_ptr<const PresentsRewardPackage> Rewards;
};
using TeamCollectionMilestoneComponentData = std::vector<TeamCollectionMilestoneData>;

// Returns the shelves of a team with this score. lastSeen is the progress that the player saw last.
// HasClaimed and HasContributed are left false.
TeamCollectionMilestoneComponentData CalculateShelves(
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

    // The milestones for the team's tier. If the run's settings have no tiers, returns three
    // built-in milestones.
    std::vector<TeamCollectionMilestone> GetMilestoneRewards() const;
    TeamCollectionMilestoneComponentData GetComponentData() const;
    int GetCurrentTierMaxPoints() const;
    bool HasFinishedAllMilestones() const;
    int GetMaxTier() const;
    void SetLastSeenMilestoneProgress(const TeamCollectionMilestoneComponentData& shown);

    // Marks the rewards as claimed and gives them in one call. Returns an empty string if that
    // worked, otherwise the reason why it didn't.
    std::string TryClaimRewards(int milestoneId);

    // The rewards for the player's rank, and for all full shelves whose chests they haven't opened.
    // Empty if they have brought no points, or if the run is already paid out.
    std::vector<GameItemAmount> GetUnclaimedRewards() const;
    std::shared_ptr<PresentsRewardPackage> MakeEndReward() const;  // null if nothing is due
    void PayEndRewards();  // gives the rewards and marks the run as paid out, in one call
    // The run that was paid out last. Empty if none was since the game was started.
    const std::string& LastPaidRunId() const { return lastPaidRunId_; }

private:
    using Prizes = std::vector<GameItemsDistributionPackage>;
    GameItemsDistributionPackage MakePrize(const PresentsRewardPackage& package,
                                           const std::string& name, const char* origin) const;
    std::string MakePrizeId(const std::string& prize) const;
    bool WasPaid(const std::string& prize) const;
    bool IsClaimed(int milestoneId) const;
    Prizes GetEndPrizes() const;

    TeamCollectionRun& run_;
    const TeamCollectionStandings& standings_;
    IGameItemsDistributor& distributor_;
    IUserSettings& userSettings_;
    std::string lastPaidRunId_;
};
