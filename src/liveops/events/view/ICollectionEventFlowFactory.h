// After a level is won, shows what the player has earned in the collection event. Pieces fly into a
// bar, which fills step by step, and the reward of each step comes out of it.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct CollectEventResultReminder;
struct ICollectionRewardsGrid;
struct IViewElementsAnimator;
struct IViewElementsAttacher;

// Shows the result of one level. Without the event's templates, all three functions do nothing.
struct IShowCollectedItemsFlow {
    virtual ~IShowCollectedItemsFlow() = default;
    virtual Routine AnimateProgressBarIn(IViewElementsAnimator& animator,
                                         IViewElementsAttacher& attacher) = 0;
    virtual Routine AnimateCollectElementToPivot(ICollectionRewardsGrid& rewardGrid) = 0;
    virtual Routine AnimateProgressAndRewards(ICollectionRewardsGrid& rewardGrid) = 0;
};

struct ICollectionEventFlowFactory {
    virtual ~ICollectionEventFlowFactory() = default;
    // The result must have some progress.
    virtual std::unique_ptr<IShowCollectedItemsFlow> Create(
        std::shared_ptr<const CollectEventResultReminder> result) = 0;
};
