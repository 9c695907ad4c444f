#include "TaskFlow.h"

#include "ChooseTaskFlow.h"
#include "IPlayCutsceneEvents.h"
#include "IPlayCutsceneFlowFactory.h"
#include "ITaskFlowEvents.h"
#include "ITaskHandlers.h"
#include "TaskActionRunner.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/IFirstTaskEvaluator.h"
#include "story/tasks/model/ITaskEvents.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/ITaskTreeFactory.h"

#include <algorithm>

Routine TaskFlow::Run() {
    const auto self = shared_from_this();
    co_yield NextStep;
    EnumeratorResult<ChooseTaskResult> result;
    co_yield services_.chooseTaskFlowFactory.CreateFlow(taskTree_, episode_)->ChooseTask(result);

    const ChooseTaskResult& chosen = result;
    if (chosen.didClickPlay) co_return services_.taskFlowEvents.PlayLevelClicked.Raise();
    if (chosen.didClickCompleteEpisode)
        co_return services_.taskFlowEvents.CompleteEpisodeClicked.Raise();
    if (chosen.onListClosed) co_return chosen.onListClosed();
    currentTask_ = chosen.currentTask;
    if (!currentTask_) co_return;
    co_yield OnExit([self] { self->Leave(); });
    if (!currentTask_->CanAffordTask()) co_return;

    PayWhenTaskIsCompleted();
    const Connection sceneIsMissing = services_.playCutsceneEvents.CutsceneCouldNotBeLoaded.Connect(
        [this] { currentTask_->CancelPayment(); });
    co_yield ::Run(services_.playCutsceneFlowFactory.CreatePlayCutsceneFlow(
        taskTree_, currentTask_->Task(), 0));
}

bool TaskFlow::HasFinishedTask() const {
    return currentTask_ && taskTree_->IsTaskCompleted(currentTask_->Task().id);
}

void TaskFlow::PayWhenTaskIsCompleted() {
    taskCompleted_ = services_.taskEvents.TaskCompleted.Connect(
        [this](const std::string& taskTreeId, ITaskTree& taskTree, const std::string& taskId) {
            currentTask_->PayForTask();
            isPaid_ = true;
            services_.chosenTaskCompletedHandler.HandleTaskCompleted(taskTreeId, taskTree, taskId);
        });
}

void TaskFlow::Leave() {
    taskCompleted_ = {};
    if (!isPaid_) currentTask_->CancelPayment();
}

void TaskFlowInitializer::InitializeTaskFlow() {
    const Episode* const episode = episodeModel_.CurrentEpisode();
    if (!episode || !episode->story || flowStack_.IsFlowInStack<TaskFlow>()) return;
    flowStack_.Push(taskFlowFactory_.CreateTaskFlow(
        taskTreeFactory_.CreateFromAsset(*episode->story), *episode));
}

// True if the player is choosing or doing a task, not just returning from the last one.
static bool IsDoingTask(const std::shared_ptr<IFlow>& flow) {
    const auto* const tasks = dynamic_cast<const TaskFlow*>(flow.get());
    return tasks && !tasks->HasFinishedTask();
}

LastTaskCompletedTaskFlowStarter::LastTaskCompletedTaskFlowStarter(
    ITaskFlowFactory& taskFlowFactory, IPlayCutsceneEvents& playCutsceneEvents,
    IFlowStack& flowStack, const IEpisodeModel& episodeModel,
    IFirstTaskEvaluator& firstTaskEvaluator, ITaskActionRunner& taskActionRunner)
    : cutsceneCompleted_(
          playCutsceneEvents.CutsceneCompleted.Connect([&](const PlayCutsceneEventData& data) {
              if (!firstTaskEvaluator.IsTaskIdFirst(data.storyTask->id) && data.taskTree->AnyLeft())
                  return;
              const auto openList = [&, tree = data.taskTree] {
                  if (std::ranges::any_of(flowStack.TraverseStack(), IsDoingTask)) return;
                  if (const Episode* const episode = episodeModel.CurrentEpisode())
                      flowStack.Push(taskFlowFactory.CreateTaskFlow(tree, *episode));
              };
              taskActionRunner.ScheduleAction(openList, PopUps::Wait);
          })) {}
