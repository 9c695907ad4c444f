#include "BootFlow.h"
#include "BootPlayButtonControl.h"
#include "BootViewContent.h"
#include "LoadingPerformanceAnalytics.h"
#include "LoadingTexts.h"
#include "SystemsResolvedEvent.h"
#include "analytics/events/EventClasses.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "persistence/settings/SettingsSections.h"
#include "story/actions/ActionRegistration.h"

void RegisterLoading(Container& c) {
    c.AddClass<BootPlayButtonControl, IMainProgressionModelWriter>("BootPlayButtonControl")
        .As<IBootPlayButtonControl>();
    c.AddClass<LoadingPerformanceAnalytics, IAnalytics>("LoadingPerformanceAnalytics")
        .As<ILoadingPerformanceAnalytics>();

    constexpr auto flow = "BootFlowSystem";
    c.Add<BootFlowSystem, IViewStack, IFullScreenManager, ITransitionController,
          IBootPlayButtonControl, ILoadingPerformanceAnalytics, IBootViewContentController,
          IApplicationLifeCycleEvents>(flow);
    c.Provides(flow, &BootFlowSystem::bootFlowFactory);
    c.Provides(flow, &BootFlowSystem::bootFlowEvents);

    using State = BootViewContentPersistableState;
    AddSettings<State>(c, "bootViewContent", Table::Private);
    c.AddClass<BootViewContentController, IUserSettingsGetter<State>, ICutsceneLoader>(
         "BootSystemBuilder")
        .As<IBootViewContentController>();
}

void RegisterLoadingClasses() {
    RegisterComponent<BootView>("BootView");
    RegisterComponent<GenericLoadingTextWidget>("GenericLoadingText");
    RegisterData<LoadingProgressTextDatabase>(LoadingProgressTextDatabase::path);
    AddSceneAction<SetBootViewCutsceneActionLogic, IBootViewContentController>("SetBootCutscene");
    EventClasses::All().Add<SystemsResolvedEvent>();
    AddLoadingEvents(EventClasses::All());
}
