#include "HomeAfterWonLevel.h"
#include "IWinStreakProgression.h"
#include "LevelCompletedRewards.h"
#include "LevelRewardItemSample.h"
#include "boot/di/Container.h"
#include "economy/items/IUnlimitedItemsService.h"
#include "economy/visuals/IIconCollection.h"
#include "engine/node/component_classes.h"

void RegisterLevelEnd(Container& c) {
    c.AddClass<LevelCompletedRewards>("LevelCompletedRewards")
        .As<ILevelCompletedRewards, ILevelCompletedRewardsRegistry>();
    c.AddClass<NoWinStreak>("NoWinStreak").As<IWinStreakProgression>();
    c.AddClass<HomeAfterWonLevelFactory, ILevelCompletedFlowFactoryRegistry>("HomeAfterWonLevel");
    c.AddClass<LevelRewardItemSampleHandler, IIconCollection, IUnlimitedItemsService>(
        "LevelRewardItemSampleHandler");
}

void RegisterLevelEndClasses() {
    RegisterComponent<LevelRewardItem>("LevelRewardItem");
    RegisterComponent<LevelRewardItemSample>("LevelRewardItemSample");
}
