// Ends a season: grants the unclaimed rewards and closes the season in one frame, and then shows
// the rewards. Also pays, after a merge, what a device left unpaid because it ended the season
// without knowing all that the player had reached on another one.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "rewards/core/PayReward.h"

class SeasonPassFeatureActivation;
struct IFeatureEvents;
struct IRewardFlowFactory;
struct ISeasonPassUnclaimedRewards;

struct ISeasonPassUnclaimedRewardFlow {
    virtual ~ISeasonPassUnclaimedRewardFlow() = default;
    // Closes the season. Ends when the player has seen the unclaimed rewards.
    virtual Routine Run() = 0;
    // Does the same without a view. Returns what was paid.
    virtual std::vector<GameItemAmount> GrantRewardsAndEnd() = 0;
};

struct SeasonPassEndingServices {
    ISeasonPassUnclaimedRewards& unclaimedRewards;
    SeasonPassFeatureActivation& activation;
    IFeatureEvents& features;
    IGameItemsDistributor& distributor;
    IVisualRewardFactory& visualRewardFactory;
    IRewardFlowFactory& rewardFlowFactory;
};

class SeasonPassUnclaimedRewardFlow : public ISeasonPassUnclaimedRewardFlow {
public:
    explicit SeasonPassUnclaimedRewardFlow(const SeasonPassEndingServices& services);
    Routine Run() override;
    Routine ShowLatePrizes();  // shows what was paid after a merge, if anything
    std::vector<GameItemAmount> GrantRewardsAndEnd() override;

private:
    PaidReward End();  // null if nothing was left
    PaidReward Pay(const std::vector<GameItemsDistributionPackage>& prizes) const;

    const SeasonPassEndingServices services_;
    PaidReward latePrizes_;
    const Connection dropped_;
};
