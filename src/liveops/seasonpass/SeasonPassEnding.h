// The end of a season: what was left is paid, and the season is over, both in one frame. Then the
// player sees it.
#pragma once
#include "foundation/fibers/routine.h"
#include "rewards/core/PayReward.h"

struct IFeatureActivation;
struct IRewardFlowFactory;
struct ISeasonPassUnclaimedRewards;

struct ISeasonPassUnclaimedRewardFlow {
    virtual ~ISeasonPassUnclaimedRewardFlow() = default;
    // Ends the season, and then when the player has seen what it had left.
    virtual Routine Run() = 0;
    // The same without a view. Tells what was paid.
    virtual std::vector<GameItemAmount> PayAndEnd() = 0;
};

struct SeasonPassEndingServices {
    ISeasonPassUnclaimedRewards& unclaimedRewards;
    IFeatureActivation& activation;
    IGameItemsDistributor& distributor;
    IVisualRewardFactory& visualRewardFactory;
    IRewardFlowFactory& rewardFlowFactory;
};

class SeasonPassUnclaimedRewardFlow : public ISeasonPassUnclaimedRewardFlow {
public:
    explicit SeasonPassUnclaimedRewardFlow(const SeasonPassEndingServices& services)
        : s_(services) {}
    Routine Run() override;
    std::vector<GameItemAmount> PayAndEnd() override;

private:
    PaidReward End();  // null: nothing was left

    const SeasonPassEndingServices s_;
};
