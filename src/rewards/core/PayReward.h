// Gives the player what was earned, in one call, so that it can't be lost or given twice; only what
// is shown of it takes time.
#pragma once
#include "economy/grants/GameItemId.h"

#include <functional>
#include <memory>

struct IGameItemsDistributor;
struct IVisualRewardFactory;
struct PresentsRewardPackage;
struct VisualReward;

// For one of the flows of IRewardFlowFactory.
using PaidReward = std::shared_ptr<VisualReward>;

// "mark" stores that it has been taken.
PaidReward PayReward(IVisualRewardFactory& visualRewardFactory, IGameItemsDistributor& distributor,
                     GameItemsPackage package, std::string origin,
                     const std::function<void()>& mark);
// For who says how it is wrapped.
PaidReward PayReward(IVisualRewardFactory& visualRewardFactory, IGameItemsDistributor& distributor,
                     std::shared_ptr<const PresentsRewardPackage> present, std::string origin,
                     const std::function<void()>& mark);
