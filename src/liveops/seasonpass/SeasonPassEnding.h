// The end of a season: what was left is paid, and the season is over, both in one frame. Then the
// player sees it. What another device didn't know when it ended the season is paid as well.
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
    // Ends the season, and then when the player has seen what it had left.
    virtual Routine Run() = 0;
    // The same without a view. Tells what was paid.
    virtual std::vector<GameItemAmount> PayAndEnd() = 0;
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
    Routine ShowRest();  // of a season that another device has ended; none: there was nothing
    std::vector<GameItemAmount> PayAndEnd() override;

private:
    PaidReward End();  // null: nothing was left
    PaidReward Pay(const std::vector<GameItemsDistributionPackage>& prizes) const;

    const SeasonPassEndingServices s_;
    PaidReward rest_;
    const Connection dropped_;
};
