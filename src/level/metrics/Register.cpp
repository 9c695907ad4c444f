#include "BasicEventDecorators.h"
#include "DataCollectors.h"
#include "LevelAttemptsEvents.h"
#include "LevelAttemptsTracker.h"
#include "LevelSessionAnalyticsObservers.h"
#include "MovesAdjustmentsDecorator.h"
#include "UncompletedLevelAttempts.h"
#include "persistence/settings/SettingsSections.h"

static void RegisterDecorators(Container& c) {
    c.AddClass<BasicEventDecorator, IAnalytics, IFlowStack, IConfigurationRepository,
               IAnalyticsContextProvider>("PuzzleCoreCommonAnalyticsSystemBuilder");
    c.AddClass<MainLevelsEventDecorator, IAnalytics, IMainProgressionModelWriter>(
        "MainLevelsEventDecorator");
    c.AddClass<LevelEventBaseMovesAdjustmentsDecorator, IAnalytics, IMovesAdjustment,
               ILevelSessionEvents>("MovesAdjustmentAnalyticsSystem");
}

void RegisterLevelMetrics(Container& c) {
    RegisterDecorators(c);
    c.AddClass<LevelSessionAnalyticsObservers, ILevelSessionEvents>(
         "LevelSessionAnalyticsObservers")
        .As<ILevelSessionAnalyticsObservers>();

    c.AddClass<LevelAttemptsEvents>("LevelAttemptsEvents").As<ILevelAttemptsEvents>();
    c.AddClass<InputDataCollector, ILevelAttemptsEvents>("InputDataCollector")
        .As<InputDataCollector>();
    c.AddClass<PowerPiecesDataCollector, ILevelAttemptsEvents>("PowerPiecesDataCollector")
        .As<PowerPiecesDataCollector>();
    c.AddClass<MainLevelDatabaseCollector, IEndOfContentLevelsPersistenceReader>(
         "MainLevelDatabaseCollector")
        .As<MainLevelDatabaseCollector>();

    using State = LevelAttemptsPersistableState;
    AddSettings<State>(c, "la", Table::Private);
    c.AddClass<LevelAttemptsTracker, ILevelSessionEvents, IUserSettings, IMainProgressionModel,
               IUserSettingsGetter<State>>("LevelAttemptTrackingSystemBuilder")
        .As<ILevelAttemptsTracker>();
    c.AddClass<UncompletedLevelAttempts, ILevelSessionEvents, ILivesManager,
               IApplicationLifeCycleEvents, ICrashReporter>("UncompletedLevelAttempts")
        .As<IUncompletedLevelAttempts>();
}
