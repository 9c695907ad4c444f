// The part of the view after a level that collection events use.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

class CollectEventRewardReminder;
struct ILayoutGrid;
struct ILayoutGridCellAnimation;

struct ICollectionRewardsGrid {
    virtual ~ICollectionRewardsGrid() = default;
    virtual ILayoutGrid& GridWithCollectedPieces() = 0;
    // Adds the icon of a step's reward to a separate row.
    virtual Routine AnimateRewardToGrid(std::shared_ptr<const CollectEventRewardReminder> reward,
                                        std::shared_ptr<ILayoutGridCellAnimation> animation) = 0;
};
