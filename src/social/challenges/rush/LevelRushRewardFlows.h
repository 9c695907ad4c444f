// Pays the presents of the mail run, and shows them. They're marked as claimed and given in the
// same call, so they can't be lost or given twice. Only the flight of the icons takes time.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"
#include "rewards/core/PayReward.h"

struct IFeatureEvents;
struct ILevelRushActivator;
struct ILevelRushRewards;
struct IRewardFlowFactory;

class LevelRushRewardFlows {
public:
    using Paid = PaidReward;  // null if there was nothing to claim

    LevelRushRewardFlows(const ILevelRushActivator& activator, ILevelRushRewards& rewards,
                         IVisualRewardFactory& visualRewardFactory,
                         IGameItemsDistributor& distributor, IRewardFlowFactory& rewardFlowFactory,
                         IFeatureEvents& features);

    Paid Claim(int tierIndex) const;
    Paid ClaimAll() const;

    Routine RunFloatAwayFlow(Paid paid, Ref<Node> anchor) const;  // from the box that was opened
    Routine RunClaimFlow(Paid paid) const;                        // in a view of its own
    Routine ClaimAndShowAll() const;                              // at the end of a run

private:
    GameItemsDistributionPackage PrizeOf(int tierIndex) const;
    std::vector<GameItemsDistributionPackage> GetDuePrizes() const;

    const ILevelRushActivator& activator_;
    ILevelRushRewards& rewards_;
    IVisualRewardFactory& visualRewardFactory_;
    IGameItemsDistributor& distributor_;
    IRewardFlowFactory& rewardFlowFactory_;
    const Connection featureDropped_;
};
