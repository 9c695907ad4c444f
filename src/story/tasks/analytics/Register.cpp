/*
 * Registers the two reporters of story events with the container and, in a separate function, adds
 * the event types to the list of event classes.
 */
#include "StoryEvents.h"
#include "StoryProgressionAnalytics.h"
#include "TaskSkipAnalytics.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"

void RegisterStoryAnalytics(Container& c) {
    c.AddClass<StoryProgressionAnalytics, IAnalytics, IPlayCutsceneEvents, IEpisodeModel,
               IChooseCustomizationFlowEvents, ITaskCostCalculator>(
        "StoryProgressionAnalyticsSystemComposer");
    // Registered under its own type, because it has no interface.
    c.AddClass<TaskSkipAnalytics, IAnalytics, IEpisodeModel, ITaskCostCalculator>(
         "TaskSkipAnalytics")
        .As<TaskSkipAnalytics>();
}

void RegisterStoryAnalyticsClasses() { AddStoryEvents(EventClasses::All()); }
