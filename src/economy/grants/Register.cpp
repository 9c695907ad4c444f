#include "GameItemsSystem.h"
#include "boot/di/Container.h"

void RegisterGrants(Container& c) {
    constexpr auto grants = "GameItemsSystem";
    c.Add<GameItemsSystem, IAnalytics>(grants);
    c.Provides(grants, &GameItemsSystem::consumers).As<IGameItemConsumerRegistry>();
    c.Provides(grants, &GameItemsSystem::modifiers).As<IGameItemModifiersRegistry>();
    c.Provides(grants, &GameItemsSystem::amounts)
        .As<IGameItemAmountGetterRegistry, IGameItemAmountGetter>();
    c.Provides(grants, &GameItemsSystem::infoProviders).As<IGameItemInfoProviderRegistry>();
    c.Provides(grants, &GameItemsSystem::distributor)
        .As<IGameItemsDistributor, ISupportedGameItemsRegistry, IGivableItems>();
}
