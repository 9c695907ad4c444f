#include "CurrentPlace.h"
#include "EpisodesChangeHistory.h"
#include "SpecialEpisodesSystem.h"
#include "boot/configuration/ConfigurationSections.h"
#include "persistence/settings/SettingsSections.h"

void RegisterEpisodesChangeHistory(Container& c) {
    AddSettings<EpisodesChangeHistoryPersistableState>(c, "episodesChangeHistory", Table::Private);
    c.AddClass<EpisodesChangeHistory, IEpisodeModel, IUserSettings>("EpisodeChangeHistorySystem")
        .As<ILastNonSpecialEpisodeInHistoryFinder>();
    c.AddClass<CurrentPlace, IUserSettingsGetter<EpisodePersistableState>,
               IUserSettingsGetter<EpisodesChangeHistoryPersistableState>>("CurrentPlace")
        .As<ICurrentPlace>();
}

static void RegisterServices(Container& c) {
    c.AddClass<SpecialEpisodesEconomy, IInventoryService, IGameItemConsumerRegistry,
               IGameItemAmountGetterRegistry, IGameItemInfoProviderRegistry, IGameItemsDistributor,
               ILevelRewardsModifiersAffectedItemsReminderWriter, IAnalytics>(
         "SpecialEpisodesEconomy")
        .As<SpecialEpisodesEconomy>();
    c.AddClass<SpecialEpisodesStory, IEpisodeModel, IEpisodeTaskTreeIterator,
               ITaskTreeCostCalculator>("SpecialEpisodesStory")
        .As<SpecialEpisodesStory>();
    c.AddClass<SpecialEpisodesSwitcherServices, IEpisodeModel, IEpisodeProgressionModel,
               ILastNonSpecialEpisodeInHistoryFinder, ISwitchEpisodeFlowFactory, IFlowStack>(
         "SpecialEpisodesSwitcherServices")
        .As<SpecialEpisodesSwitcherServices>();
    c.AddClass<SpecialEpisodesDownloadServices, IConfigGetter<SpecialEpisodesConfig>,
               IMainProgressionModel, IEpisodesDownloader, IBackgroundTaskRunner,
               IApplicationLifeCycleEvents, ILevelSessionEvents, ISpecialEpisodesClientAssets>(
         "SpecialEpisodesDownloadServices")
        .As<SpecialEpisodesDownloadServices>();
}

void RegisterSpecialEpisodes(Container& c) {
    AddSection<SpecialEpisodesConfig>(c, "SpecialEpisodes");
    RegisterServices(c);
    c.AddClass<SpecialEpisodesLock, FeatureLocks, IConfigGetter<SpecialEpisodesConfig>,
               IMainProgressionModel>("SpecialEpisodesLock");
    constexpr auto name = "SpecialEpisodesSystem";
    using System = SpecialEpisodesSystem;
    c.Add<System, IFeatureManager, IFeatureActivatorRegistry, IFeatureTimerRegistry,
          SpecialEpisodesEconomy, SpecialEpisodesStory, SpecialEpisodesSwitcherServices,
          SpecialEpisodesDownloadServices, ILevelSessionBasicEvents, TutorialConditionRegistry,
          Commands>(name);
    c.Provides(name, &System::persistedState).As<ISpecialEpisodesPersistedState>();
    c.Provides(name, &System::specialCurrency).As<ISpecialCurrency>();
    c.Provides(name, &System::specialEpisodes).As<ISpecialEpisodes>();
    c.Provides(name, &System::downloadStarter).As<ISpecialEpisodesDownloadStarter>();
    c.Provides(name, &System::switcher).As<ISpecialEpisodesSwitcher>();
    c.Provides(name, &System::currencyGiver).As<ISpecialEpisodesCurrencyGiver>();
}
