#include "StashSystem.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/content_check.h"

void RegisterStash(Container& c) {
    AddSection<StashConfig>(c, "Stash");
    c.Add<StashSystem, ICollectableItemsModel, ICollectableItemsRewardGiver,
          ICustomizationItemCollection, ICustomizationItemsModel, IAvailableCustomizationItemModel,
          IConfigGetter<StashConfig>, Commands>("StashSystemBuilder");
}

void RegisterStashClasses() { RegisterData<StashVisualsDatabase>(StashVisualsDatabase::path); }
