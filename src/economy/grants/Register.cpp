#include "GameItemsSystem.h"
#include "boot/di/Container.h"

void RegisterGrants(Container& c) {
    constexpr auto grants = "GameItemsSystem";
    c.Add<GameItemsSystem, IAnalytics>(grants);
    c.Gives(grants, &GameItemsSystem::consumers).As<IGameItemConsumerRegistry>();
    c.Gives(grants, &GameItemsSystem::modifiers).As<IGameItemModifiersRegistry>();
    c.Gives(grants, &GameItemsSystem::amounts)
        .As<IGameItemAmountGetterRegistry, IGameItemAmountGetter>();
    c.Gives(grants, &GameItemsSystem::infoProviders).As<IGameItemInfoProviderRegistry>();
    c.Gives(grants, &GameItemsSystem::distributor)
        .As<IGameItemsDistributor, ISupportedGameItemsRegistry, IGivableItems>();
}
