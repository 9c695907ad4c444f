/*
 * Turns the story's events into analytics events. When a scene starts, the start is logged and the
 * time is stored under the ids of episode and task; on completion that time is taken out again and
 * gives the duration. Choices are logged directly, with the current episode's id.
 */
#include "StoryProgressionAnalytics.h"

#include "StoryEvents.h"
#include "analytics/events/IAnalytics.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/cutscenes/Cutscene.h"
#include "story/dialog/DialogActionData.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/tasks/model/ITaskTree.h"

#include <algorithm>

void TaskTimers::AddTimer(const std::string& episodeId, const std::string& taskId) {
    // A second start of the same task overwrites the earlier time, so the duration counts from the
    // latest start.
    started_[episodeId + taskId] = DateTime::UtcNow();
}

double TaskTimers::GetAndClearTimer(const std::string& episodeId, const std::string& taskId) {
    // Extracting removes the entry, so a repeated completion finds no timer and reports 0.
    const auto timer = started_.extract(episodeId + taskId);
    return timer ? std::max(0.0, (DateTime::UtcNow() - timer.mapped()).TotalSeconds()) : 0;
}

StoryProgressionAnalytics::StoryProgressionAnalytics(
    IAnalytics& analytics, IPlayCutsceneEvents& playCutsceneEvents,
    const IEpisodeModel& episodeModel,
    IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents,
    const ITaskCostCalculator& taskCostCalculator)
    : analytics_(analytics),
      episodeModel_(episodeModel),
      events_(episodeModel, taskCostCalculator),
      started_(playCutsceneEvents.CutsceneStarted.Connect(
          [this](const PlayCutsceneEventData& data) { TaskStarted(data); })),
      completed_(playCutsceneEvents.CutsceneCompleted.Connect(
          [this](const PlayCutsceneEventData& data) { TaskCompleted(data); })),
      customizationChosen_(chooseCustomizationFlowEvents.CustomizationChosen.Connect(
          [this](const ChosenCustomization& chosen) {
              analytics_.LogEvent(PropChosenEvent(chosen, episodeModel_.GetCurrentEpisodeId()));
          })) {}

// The event data must have both a task and a task tree, as they are dereferenced unchecked.
void StoryProgressionAnalytics::TaskStarted(const PlayCutsceneEventData& data) {
    analytics_.LogEvent(events_.Create<TaskStartedEvent>(*data.storyTask, *data.taskTree));
    taskTimers_.AddTimer(episodeModel_.GetCurrentEpisodeId(), data.storyTask->id);
}

// Also called for tasks without a scene.
void StoryProgressionAnalytics::TaskCompleted(const PlayCutsceneEventData& data) {
    auto event = events_.Create<TaskCompletedEvent>(*data.storyTask, *data.taskTree);
    // The key contains the current episode's id, so the timer is found only if the episode is
    // still the one in which the task started.
    event.Duration =
        taskTimers_.GetAndClearTimer(episodeModel_.GetCurrentEpisodeId(), data.storyTask->id);
    // Without a scene the pointer is null, hence the checks here and in the next line.
    event.WasDialogSkipped = data.cutscene && data.cutscene->WasSkipped();
    event.TotalDialogs = data.cutscene ? data.cutscene->GetTotalActionCount<DialogActionData>() : 0;
    analytics_.LogEvent(std::move(event));
}
