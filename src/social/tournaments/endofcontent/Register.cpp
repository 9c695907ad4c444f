#include "LumoraEocTournamentSystem.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterEndOfContentTournament(Container& c) {
    using namespace tournaments;
    AddSection<LumoraEocTournamentConfig>(c, "LumoraEocTournament");
    c.AddClass<LumoraEocTournamentAssetLoader, FeatureAssetsServices,
               IAutomaticAssetBundlesAccessRepository, IBackgroundTaskRunner, IMainProgressionModel,
               LumoraEocConfig, AssetSyncEvents>("LumoraEocTournamentAssetLoader");
    c.AddClass<EndOfContentQuery, IEnoughStoryCurrencyReader, IEpisodeStoryDownloadedModel>(
         "EndOfContentQuery")
        .As<IEndOfContentQuery>();
    c.AddClass<LumoraEocTournamentFeatureHandler>("LumoraEocTournamentFeatureHandler");
    c.AddClass<LumoraEocTournamentActivation, IFeatureManager, LumoraEocTournamentFeatureHandler,
               IUserSettings, LumoraEocConfig, IEndOfContentQuery, IInventoryService,
               LumoraEocTournamentAssetLoader>("LumoraEocTournamentActivation");
    c.AddClass<EocContextBlockers>("EocContextBlockers").As<ILumoraEocContextBlockers>();
    c.AddClass<LumoraEocTournamentContextChecker, ILumoraEocContextBlockers, ILevelInfoFetcher>(
         "LumoraEocTournamentContextChecker")
        .As<IAttemptsTournamentContextChecker>();
    c.AddClass<LumoraEocTournamentState, LumoraEocTournamentActivation,
               IAttemptsTournamentContextChecker>("LumoraEocTournamentState")
        .As<ILumoraEocTournamentState>();
    c.AddClass<LumoraEocTournamentServices, LumoraEocTournamentActivation,
               IAttemptsTournamentContextChecker, LumoraEocConfig, IFeatureManager, IUserSettings,
               IMainProgressionModel, IEndOfContentLevels, IVisualReminders, ILevelSessionEvents,
               IAnalytics, IAccount, IRequestFactory, IVisualRewardFactory, IGameItemsDistributor>(
        "LumoraEocTournamentServices");
    constexpr auto system = "LumoraEocTournamentSystem";
    c.AddClass<LumoraEocTournamentSystem, LumoraEocTournamentServices>(system);
    c.Provides(system, &LumoraEocTournamentSystem::visualState)
        .As<ILumoraEocVisualTournamentState>();
}
