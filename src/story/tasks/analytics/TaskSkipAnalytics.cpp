/*
 * Logs an event when a skip is requested in a scene and another when a skip stops early, both with
 * the progress reached so far.
 */
#include "TaskSkipAnalytics.h"

#include "StoryEvents.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/records/type_name.h"
#include "story/customization/scenes/ChooseCustomizationActionData.h"
#include "story/cutscenes/Cutscene.h"
#include "story/dialog/DialogActionData.h"

// Takes the event by value and returns it, so a newly created one can be passed in directly.
template <class SkipEvent> static SkipEvent WithCounts(SkipEvent event, const Cutscene& cutscene) {
    event.DialogCount = cutscene.GetCurrentActionProgression<DialogActionData>();
    event.ChooseCount = cutscene.GetCurrentActionProgression<ChooseCustomizationActionData>();
    return event;
}

std::vector<Connection> TaskSkipAnalytics::TrackCutscene(Cutscene& cutscene,
                                                         const StoryTaskData& taskData,
                                                         std::shared_ptr<ITaskTree> taskTree) {
    std::vector<Connection> kept;
    // The scene and the task's data are captured by reference and must outlive the connections.
    // The tree is captured as a shared pointer, so the handler keeps it alive.
    kept.push_back(cutscene.OnSkipRequested.Connect([this, &cutscene, &taskData, taskTree] {
        analytics_.LogEvent(
            WithCounts(events_.Create<TaskSkipEvent>(taskData, *taskTree), cutscene));
    }));
    kept.push_back(cutscene.OnStopSkip.Connect([this, &cutscene, &taskData,
                                                taskTree](const ActionData& stoppedAt) {
        auto event = WithCounts(events_.Create<TaskStopSkipEvent>(taskData, *taskTree), cutscene);
        event.SkipEndReason = NameOf(typeid(stoppedAt));
        analytics_.LogEvent(std::move(event));
    }));
    return kept;
}
