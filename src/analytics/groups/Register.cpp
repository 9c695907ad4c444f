/*
 * Tells the container how to build this folder's analytics. The functions that take a container
 * add the config or settings section that their classes read, if there is one, and then the
 * classes with the types they depend on. RegisterGroupsAnalytics works without a container and
 * adds the definitions of events and global state to the shared EventClasses.
 */
#include "AbTestSystem.h"
#include "ClientTargetingParametersProvider.h"
#include "FirstTimeUserExperienceSystem.h"
#include "PlayerStateParameters.h"
#include "SpecificExternalAnalyticsEmitter.h"
#include "TimedClientParameters.h"
#include "analytics/events/EventClasses.h"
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
    // The targeting provider below takes this tracker as a dependency.
    c.AddClass<TimedClientParametersTracker, IUserSettings, IUserSettingsGetter<State>,
               ILevelSessionEvents, IInventoryService, ITaskEvents, IFloorIsLavaEvents>(
        "TimedClientParametersTracker");
    c.AddClass<ClientTargetingParametersProvider, ITargetingParametersHandler, IEpisodeModel,
               ILevelInfoFetcher, ILevelAttemptsTracker, LivesManager, TimedClientParametersTracker,
               IGameItemAmountGetter>("ClientTargetingParametersSystem");
}

void RegisterAbTests(Container& c) {
    using State = ActiveTestsPersistableState;
    AddSettings<State>(c, "atps", Table::Private);
    // Add and Provides must get the same name, because it ties the member that's handed out to the
    // system that owns it.
    constexpr auto name = "AbTestSystemBuilder";
    c.Add<AbTestSystem, IAnalytics, ITargetingParametersHandler, ICloudResponseEvents,
          IRequestMetaDataDecoratorRegistry, IUserSettingsGetter<State>, IRequestFactory,
          ICloudSynchronizer, Commands>(name);
    c.Provides(name, &AbTestSystem::abTestModel).As<IAbTestModel>();
}

void RegisterFirstSteps(Container& c) {
    using State = FTUEPersistableState;
    // The key names the section in which seen steps are saved; under another key the old steps
    // wouldn't be found.
    AddSettings<State>(c, "ftue", Table::Private);
    constexpr auto name = "FirstTimeUserExperienceAnalyticsSystem";
    using System = FirstTimeUserExperienceAnalyticsSystem;
    c.Add<System, IAnalytics, IUserSettingsGetter<State>, IPlayCutsceneEvents, ILevelSessionEvents,
          ISystemContentLoader, IApplicationLifeCycleEvents, IMinigameFlowEvents, ITutorialEvents,
          IAgeInfoManager, IVideoMatchLevelsEvents>(name);
    // Other modules get the system's own logger, so they share its list of seen steps.
    c.Provides(name, &System::analytics).As<IFirstTimeUserExperienceAnalytics>();
    c.AddClass<ClientExternalAnalytics, IExternalAnalytics, IEpisodeModel>("CompletedEpisodes");
}

void RegisterPlayersSituation(Container& c) {
    // The types after the class follow the order of its constructor's parameters, so change both
    // together.
    c.AddClass<StatefulParametersSystemComposer, IAnalytics, IInventoryService,
               IConfigurationRepository, IFlowStack, ILevelSessionEvents, IMainProgressionModel,
               IAnalyticsContextProvider, IActiveFeatureNames>("StatefulParametersSystemComposer");
}

void RegisterGroupsAnalytics() {
    ab_tests::AddEvents(EventClasses::All());
    AddFirstSteps(EventClasses::All());
    AddPlayerStateParameters(EventClasses::All());
}
