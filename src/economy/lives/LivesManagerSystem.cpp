#include "LivesManagerSystem.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"

LivesManagerSystem::LivesManagerSystem(
    IInventoryService& inventory, IUnlimitedItemsService& unlimitedItems,
    IRegenerationItemService& regeneration, IGameItemConsumerRegistry& consumers,
    IGameItemInfoProviderRegistry& infoProviders, const IConfigGetter<LivesConfig>& config,
    IAccount& account, IUserSettings& userSettings,
    const IUserSettingsGetter<LivesPersistableState>& state, IApplicationLifeCycleEvents& lifeCycle)
    : livesFiller(maxLives, inventory),
      livesManager(inventory, unlimitedItems, regeneration, maxLives, livesFiller, config,
                   userSettings, state),
      gameItems_(inventory, livesFiller, consumers, infoProviders),
      everybody_(config),
      loggedIn_(config, account, maxLives, livesFiller),
      bootCompleted_(lifeCycle.BootCompleted.Connect([this] {
          maxLives.Initialize();
          livesManager.Initialize();
          loggedIn_.TryRefillLives();
      })) {
    maxLives.RegisterMaxLivesProvider(everybody_);
    maxLives.RegisterMaxLivesProvider(loggedIn_);
}
