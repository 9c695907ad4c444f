#include "LevelCompletedRewards.h"
#include "boot/di/Container.h"

void RegisterLevelEnd(Container& c) {
    c.AddClass<LevelCompletedRewards>("LevelCompletedRewards")
        .As<ILevelCompletedRewards, ILevelCompletedRewardsRegistry>();
}
