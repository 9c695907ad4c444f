#include "LevelRewardItemSample.h"
#include "boot/di/Container.h"
#include "economy/items/IUnlimitedItemsService.h"
#include "economy/visuals/IIconCollection.h"
#include "engine/node/component_classes.h"

void RegisterLevelRewardItems(Container& c) {
    c.AddClass<LevelRewardItemSampleHandler, IIconCollection, IUnlimitedItemsService>(
        "LevelRewardItemSampleHandler");
}

void RegisterLevelRewardItemClasses() {
    RegisterComponent<LevelRewardItem>("LevelRewardItem");
    RegisterComponent<LevelRewardItemSample>("LevelRewardItemSample");
}
