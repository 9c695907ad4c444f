#include "ICollectionEvents.h"
#include "IMainRewardsMergedRewardsHandler.h"
#include "boot/di/Container.h"

void RegisterCollectionEvents(Container& c) {
    c.AddClass<NoCollectionEvents>("NoCollectionEvents")
        .As<ICollectionEvents, ICollectionEventsListener>();
    c.AddClass<MergedRewardsAsTheyAre>("MergedRewardsAsTheyAre")
        .As<IMainRewardsMergedRewardsHandler>();
}
