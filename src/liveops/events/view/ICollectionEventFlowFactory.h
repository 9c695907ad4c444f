// Shows after a won level what it has brought to the event that collects: pieces fly into a bar,
// which fills step by step, and out of it comes what each step pays.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct CollectEventResultReminder;
struct ICollectionRewardsGrid;
struct IViewElementsAnimator;
struct IViewElementsAttacher;

// For one level. All three end at once where there is no art.
struct IShowCollectedItemsFlow {
    virtual ~IShowCollectedItemsFlow() = default;
    virtual Routine AnimateProgressBarIn(IViewElementsAnimator& animator,
                                         IViewElementsAttacher& attacher) = 0;
    virtual Routine AnimateCollectElementToPivot(ICollectionRewardsGrid& rewardGrid) = 0;
    virtual Routine AnimateProgressAndRewards(ICollectionRewardsGrid& rewardGrid) = 0;
};

struct ICollectionEventFlowFactory {
    virtual ~ICollectionEventFlowFactory() = default;
    // Of a result with progress.
    virtual std::unique_ptr<IShowCollectedItemsFlow> Create(
        std::shared_ptr<const CollectEventResultReminder> result) = 0;
};
