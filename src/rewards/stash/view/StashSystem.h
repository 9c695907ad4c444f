// The stash: what has been collected, and what still can be. It has no services for other modules:
// players open it with its button.
#pragma once
#include "StashButton.h"

class Commands;

struct StashModelServices {
    ICollectableItemsModel& collectableItemsModel;
    ICollectableItemsRewardGiver& collectableItemsRewardGiver;
    ICollectableItemsInventoryProvider& inventoryProvider;
    ICustomizationItemCollection& itemCollection;
    ICustomizationItemsModel& items;
    IAvailableCustomizationItemModel& availableItems;
    IConfigGetter<StashConfig>& config;
    Commands& commands;
    IUserSettings& userSettings;
};

class StashSystem {
public:
    StashSystem(const StashModelServices& models, const StashFlowServices& services);

private:
    void Print() const;

    CollectableItemsPresentationModel collections_;
    const CustomizationItemsPresentationModel items_;
    WildCardCollectionsPresentationModel wildCards_;
    const StashControllerFactory controllers_;
    const StashButtonController button_;
};
