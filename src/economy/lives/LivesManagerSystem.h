// Lives: their maximum, how they come back and how they are granted.
#pragma once
#include "LivesFiller.h"
#include "LivesGameItems.h"
#include "LivesManager.h"
#include "MaxLives.h"
#include "MaxLivesProviders.h"

struct IApplicationLifeCycleEvents;

class LivesManagerSystem {
public:
    LivesManagerSystem(IInventoryService& inventory, IUnlimitedItemsService& unlimitedItems,
                       IRegenerationItemService& regeneration, IGameItemConsumerRegistry& consumers,
                       IGameItemInfoProviderRegistry& infoProviders,
                       const IConfigGetter<LivesConfig>& config, IAccount& account,
                       IUserSettings& userSettings,
                       const IUserSettingsGetter<LivesPersistableState>& state,
                       IApplicationLifeCycleEvents& lifeCycle);

    MaxLives maxLives;
    LivesFiller livesFiller;
    LivesManager livesManager;

private:
    LivesGameItems gameItems_;
    DefaultMaxLivesProvider defaultMaxLives_;
    LoginMaxLivesProvider loginMaxLives_;
    Connection bootCompleted_;
};
