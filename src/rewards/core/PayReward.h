// Gives the player what was earned, in one call, so that nothing is lost or given twice. Only the
// display takes time.
#pragma once
#include "economy/grants/GameItemId.h"

#include <functional>
#include <memory>

struct IGameItemsDistributor;
struct IVisualRewardFactory;
struct VisualReward;

// Pass this to one of the flows of IRewardFlowFactory.
using PaidReward = std::shared_ptr<VisualReward>;

// The function mark must store that all prizes have been taken. They are shown as one package.
PaidReward PayReward(IVisualRewardFactory& visualRewardFactory, IGameItemsDistributor& distributor,
                     const std::vector<GameItemsDistributionPackage>& prizes,
                     const std::function<void()>& mark);
