/*
 * Wires analytics into the program in two separate steps: one tells the container which classes
 * exist and what to build them from, the other fills the shared list EventClasses::All() with the
 * default events and the default global state.
 */
#include "AnalyticsCommands.h"
#include "AnalyticsContextProvider.h"
#include "DefaultEvents.h"
#include "EventViewController.h"
#include "KorvaneAnalytics.h"
#include "ReportedMilestones.h"
#include "analytics/events/ExternalAnalytics.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/di/Container.h"

void RegisterAnalytics(Container& c) {
    AddSection<KorvaneAnalyticsConfiguration>(c, "AnalyticsConfig");
    // The types after the class name stand in the order of the constructor's parameters, so a new
    // parameter there needs a matching type here.
    c.AddClass<KorvaneAnalytics, ISystemInfo, IActivityEvents, IApplicationLifeCycleEvents,
               ICrashService, IInstallId, IWebRequestFactory, IConstantsProvider,
               IConfigGetter<KorvaneAnalyticsConfiguration>, IPlayerConsentsPresenter>(
         "KorvaneAnalyticsSystemBuilder")
        .As<IAnalytics, KorvaneAnalytics>();
    c.AddClass<AnalyticsContextProvider, IFlowStack>("AnalyticsContextProvider")
        .As<IAnalyticsContextProvider>();
    c.AddClass<ExternalAnalytics>("ClientExternalAnalytics").As<IExternalAnalytics>();
    c.AddClass<ReportedMilestones, Commands, IExternalAnalytics>("ReportedMilestones");
    c.AddClass<AnalyticsCommands, Commands, KorvaneAnalytics>("AnalyticsCommands");
    c.AddClass<EventPanel, IAnalytics>("EventPanel");
}

void RegisterAnalyticsClasses() {
    AddDefaultEvents(EventClasses::All());
    AddDefaultGlobalState(EventClasses::All());
}
