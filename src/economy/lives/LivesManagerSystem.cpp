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
      defaultMaxLives_(config),
      loginMaxLives_(config, account, maxLives, livesFiller),
      bootCompleted_(lifeCycle.BootCompleted.Connect([this] {
          maxLives.Initialize();
          livesManager.Initialize();
          loginMaxLives_.TryRefillLives();
      })) {
    maxLives.RegisterMaxLivesProvider(defaultMaxLives_);
    maxLives.RegisterMaxLivesProvider(loginMaxLives_);
}
