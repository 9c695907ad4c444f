#include "ICollectionEvents.h"
#include "IDoubleRewards.h"
#include "IMainRewardsMergedRewardsHandler.h"
#include "boot/di/Container.h"

void RegisterCollectionEvents(Container& c) {
    c.AddClass<NoCollectionEvents>("NoCollectionEvents").As<ICollectionEvents>();
    c.AddClass<NoDoubleRewards>("NoDoubleRewards")
        .As<IDoubleRewardsActivationEvents, IDoubleRewardsIsActiveInCurrentSession,
            IDoubleRewardsAffectedItemsVisualsBuilder>();
    c.AddClass<MergedRewardsAsTheyAre>("MergedRewardsAsTheyAre")
        .As<IMainRewardsMergedRewardsHandler>();
}
