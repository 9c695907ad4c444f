#include "AnalyticsCommands.h"
#include "AnalyticsContextProvider.h"
#include "DefaultEvents.h"
#include "EventViewController.h"
#include "KorvaneAnalytics.h"
#include "analytics/events/NoExternalAnalytics.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/di/Container.h"

void RegisterAnalytics(Container& c) {
    AddSection<KorvaneAnalyticsConfiguration>(c, "AnalyticsConfig");
    c.AddClass<KorvaneAnalytics, ISystemInfo, IActivityEvents, IApplicationLifeCycleEvents,
               ICrashService, IInstallId, IWebRequestFactory, IConstantsProvider,
               IConfigGetter<KorvaneAnalyticsConfiguration>>("KorvaneAnalyticsSystemBuilder")
        .As<IAnalytics, KorvaneAnalytics>();
    c.AddClass<AnalyticsContextProvider, IFlowStack>("AnalyticsContextProvider")
        .As<IAnalyticsContextProvider>();
    c.AddClass<NoExternalAnalytics>("NoExternalAnalytics").As<IExternalAnalytics>();
    c.AddClass<AnalyticsCommands, Commands, KorvaneAnalytics>("AnalyticsCommands");
    c.AddClass<EventPanel, IAnalytics>("EventPanel");
}

void RegisterAnalyticsClasses() {
    AddDefaultEvents(EventClasses::All());
    AddDefaultGlobalState(EventClasses::All());
}
