#include "ClientTargetingParametersProvider.h"
#include "SpecificExternalAnalyticsEmitter.h"
#include "TimedClientParameters.h"
#include "boot/configuration/ConfigurationSections.h"
#include "persistence/settings/SettingsSections.h"

void RegisterExternalMilestones(Container& c) {
    using Config = SpecificExternalAnalyticsConfig;
    AddSection<Config>(c, "SpecificExternalAnalytics");
    c.AddClass<SpecificExternalAnalyticsEmitter, IExternalAnalytics, IEpisodeModel,
               IMainProgressionModel, IConfigGetter<Config>>("SpecificExternalAnalyticsSystem");
}

void RegisterTargetingParameters(Container& c) {
    using State = TimedClientParametersPersistableState;
    AddSettings<State>(c, "timedClientParameters", Table::Private);
    c.AddClass<TimedClientParametersTracker, IUserSettings, IUserSettingsGetter<State>,
               ILevelSessionEvents, IInventoryService, ITaskEvents>("TimedClientParametersTracker");
    c.AddClass<ClientTargetingParametersProvider, ITargetingParametersHandler, IEpisodeModel,
               ILevelInfoFetcher, ILevelAttemptsTracker, LivesManager, TimedClientParametersTracker,
               IGameItemAmountGetter>("ClientTargetingParametersSystem");
}
