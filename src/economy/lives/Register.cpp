#include "LifesConsequence.h"
#include "LivesCommands.h"
#include "LivesManagerSystem.h"
#include "LivesTimer.h"
#include "boot/configuration/ConfigurationSections.h"
#include "persistence/settings/SettingsSections.h"

void RegisterLives(Container& c) {
    AddSection<LivesConfig>(c, "LivesConfig");
    AddSettings<LivesPersistableState>(c, "livesState", Table::Private);

    constexpr auto lives = "LivesManagerSystemComposer";
    c.Add<LivesManagerSystem, IInventoryService, IUnlimitedItemsService, IRegenerationItemService,
          IGameItemConsumerRegistry, IGameItemInfoProviderRegistry, IConfigGetter<LivesConfig>,
          IAccount, IUserSettings, IUserSettingsGetter<LivesPersistableState>,
          IApplicationLifeCycleEvents>(lives);
    c.Provides(lives, &LivesManagerSystem::maxLives).As<IMaxLivesRegistry>();
    c.Provides(lives, &LivesManagerSystem::livesFiller).As<ILivesFiller>();
    c.Provides(lives, &LivesManagerSystem::livesManager).As<ILivesManager>();

    c.AddClass<MaxLivesRefresher, IConfigurationRepository, MaxLives>("MaxLivesRefresher");
    c.AddClass<LivesTimer, ILivesManager>("LivesTimer").As<ILivesTimer>();
    c.AddClass<LivesCommands, Commands, IInventoryService, ILivesManager, ILivesTimer>(
        "LivesCommands");
    c.AddClass<LifesConsequence, ILivesManager, IConsequenceRegistry>("LifesConsequenceSystem");
}
