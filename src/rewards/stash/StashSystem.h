// The stash: what has been collected, and what still can be.
#pragma once
#include "StashPresentation.h"

class Commands;

class StashSystem {
public:
    StashSystem(ICollectableItemsModel& collectableItemsModel,
                ICollectableItemsRewardGiver& collectableItemsRewardGiver,
                const ICustomizationItemCollection& itemCollection,
                const ICustomizationItemsModel& items,
                const IAvailableCustomizationItemModel& availableItems,
                const IConfigGetter<StashConfig>& config, Commands& commands);

private:
    void Print() const;

    const StashVisualsDatabase visuals_;
    CollectableItemsPresentationModel collections_;
    const CustomizationItemsPresentationModel items_;
    const WildCardCollectionsPresentationModel wildCards_;
};
