#include "BasicEventDecorators.h"
#include "LevelAnalyticsConfig.h"
#include "LevelAttemptsEvents.h"
#include "LevelAttemptsTracker.h"
#include "LevelEventsSystem.h"
#include "LevelSessionAnalyticsObservers.h"
#include "MovesAdjustmentsDecorator.h"
#include "PiecesInfo.h"
#include "PiecesInfoClient.h"
#include "PlayLevelAnalytics.h"
#include "UncompletedLevelAttempts.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "persistence/settings/SettingsSections.h"

static void RegisterDecorators(Container& c) {
    c.AddClass<BasicEventDecorator, IAnalytics, IFlowStack, IConfigurationRepository,
               IAnalyticsContextProvider>("PuzzleCoreCommonAnalyticsSystemBuilder");
    c.AddClass<MainLevelsEventDecorator, IAnalytics, IMainProgressionModelWriter>(
        "MainLevelsEventDecorator");
    c.AddClass<LevelEventBaseMovesAdjustmentsDecorator, IAnalytics, IMovesAdjustment,
               ILevelSessionEvents>("MovesAdjustmentAnalyticsSystem");
}

static void RegisterLevelEvents(Container& c) {
    AddSection<LevelAnalyticsConfig>(c, "LevelAnalyticsConfig");
    c.AddClass<LevelSessionAnalyticsObservers, ILevelSessionEvents>(
         "LevelSessionAnalyticsObservers")
        .As<ILevelSessionAnalyticsObservers>();
    c.AddClass<LevelEventsServices, IAnalytics, IExternalAnalytics, ILevelRewardGetter,
               ILevelSessionAnalyticsObservers, ILevelAttemptsEvents, IMainProgressionModel,
               IEndOfContentLevelsPersistenceReader, IDynamicDifficultyAdjustmentDataIds>(
         "LevelEventsServices")
        .As<LevelEventsServices>();
    c.AddClass<LevelEventsSystem, LevelEventsServices, IConfigGetter<LevelAnalyticsConfig>,
               LevelRecordings, ILevelSessionEvents>("LevelEventsSystem");
    c.AddClass<PlayLevelAnalytics, IAnalytics>("PlayLevelAnalytics").As<IPlayLevelAnalytics>();
}

static void RegisterPiecesInfo(Container& c) {
    AddSettings<PersistentPiecesData>(c, "persistentPiecesData", Table::Private);
    constexpr auto client = "PiecesInfoClientSystem", system = "PiecesInfoSystem";
    c.Add<PiecesInfoClientSystem, IMainProgressionModel, ILevelAssetDatabaseGetter>(client);
    c.Provides(client, &PiecesInfoClientSystem::initializer).As<IPiecesInfoInitializer>();
    c.Provides(client, &PiecesInfoClientSystem::extractor).As<IPiecesInfoExtractor>();
    c.Add<PiecesInfoSystem, IPiecesInfoInitializer, IPiecesInfoExtractor, ILevelSessionEvents,
          IUserSettings, IUserSettingsGetter<PersistentPiecesData>, IApplicationLifeCycleEvents,
          Commands>(system);
    c.Provides(system, &PiecesInfoSystem::piecesInfo).As<IPiecesInfo>();
}

void RegisterLevelMetrics(Container& c) {
    RegisterDecorators(c);
    RegisterLevelEvents(c);
    RegisterPiecesInfo(c);

    c.AddClass<LevelAttemptsEvents, ILevelSessionEvents>("LevelAttemptsEvents")
        .As<ILevelAttemptsEvents>();
    using State = LevelAttemptsPersistableState;
    AddSettings<State>(c, "la", Table::Private);
    c.AddClass<LevelAttemptsTracker, ILevelSessionEvents, IUserSettings, IMainProgressionModel,
               IUserSettingsGetter<State>>("LevelAttemptTrackingSystemBuilder")
        .As<ILevelAttemptsTracker>();
    c.AddClass<UncompletedLevelAttempts, ILevelSessionEvents, ILivesManager,
               IApplicationLifeCycleEvents, ICrashReporter>("UncompletedLevelAttempts")
        .As<IUncompletedLevelAttempts>();
}

void AddLevelEvents(EventClasses& events) {
    events.Add<LevelStartedEvent>();
    events.Add<LevelContinuedEvent>();
    events.Add<LevelCompletedEvent>();
    events.Add<LevelFailedEvent>();
    events.Add<LevelAbandonedEvent>();
    events.Add<PowerPiecesActivatedEvent>();
    events.Add<InvalidInputEvent>();
    events.Add<PlayLevelAnalytics::ReactOnConsequenceView>();
}

void RegisterLevelEventClasses() { AddLevelEvents(EventClasses::All()); }
