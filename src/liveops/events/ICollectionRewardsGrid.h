// A screen after a won level, as the event that collects sees it.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

class CollectEventRewardReminder;
struct ILayoutGrid;
struct ILayoutGridCellAnimation;

struct ICollectionRewardsGrid {
    virtual ~ICollectionRewardsGrid() = default;
    virtual ILayoutGrid& GridWithCollectedPieces() = 0;
    // Adds the icon of what a step pays to a row of its own.
    virtual Routine AnimateRewardToGrid(std::shared_ptr<const CollectEventRewardReminder> reward,
                                        std::shared_ptr<ILayoutGridCellAnimation> animation) = 0;
};
