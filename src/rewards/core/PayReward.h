// Gives the player what was earned, in one call, so that it can't be lost or given twice; only what
// is shown of it takes time.
#pragma once
#include "economy/grants/GameItemId.h"

#include <functional>
#include <memory>

struct IGameItemsDistributor;
struct IVisualRewardFactory;
struct VisualReward;

// For one of the flows of IRewardFlowFactory.
using PaidReward = std::shared_ptr<VisualReward>;

// "mark" stores that all of them have been taken. They are shown as one.
PaidReward PayReward(IVisualRewardFactory& visualRewardFactory, IGameItemsDistributor& distributor,
                     const std::vector<GameItemsDistributionPackage>& prizes,
                     const std::function<void()>& mark);
