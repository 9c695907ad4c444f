// The stash: what has been collected, and what still can be. Nobody asks it for anything: its
// button leads there.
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
