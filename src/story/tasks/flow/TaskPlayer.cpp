#include "TaskPlayer.h"

#include "IAutoCutsceneRunner.h"
#include "ITaskFlowFactory.h"
#include "TaskFlow.h"
#include "TaskPurchase.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryIdConverter.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "mainflow/IMainViewController.h"
#include "story/customization/choosing/AnswerWithFirstOption.h"
#include "story/cutscenes/ISkipController.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/ITaskCosts.h"
#include "story/tasks/model/TaskTree.h"
#include "story/tasks/view/ChooseTaskView.h"
#include "ui/views/canvas/ICanvasViewAnimation.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/tutorials/TutorialOverlayView.h"

#include <algorithm>

namespace {
constexpr int idleFrames = 3;          // what follows a task may take a moment to begin
constexpr int maxOpeningFrames = 600;  // then gives up: a scene that can't be loaded stays due

// In the list, each button's name is its index.
void PressTask(const ChooseTaskView& list, const ITaskTree& tree, const StoryTaskData& task) {
    const StoryTasks open = tree.GetActiveTasks();
    const auto index = std::ranges::find(open, &task) - open.begin();
    if (Node* const button = list.TaskArea().FindNode(std::to_string(index)))
        if (auto* const choice = button->FindBelow<IChooseTaskButton>()) choice->Clicked.Raise();
}

}  // namespace

TaskPlayer::TaskPlayer(const TaskPlayerServices& services) : services_(services) {
    services_.commands.Add(
        "Tasks.Play", "Plays a task, by default the first open one, and skips what it can",
        {{"id"}}, [this](std::optional<std::string> id) { return Play(std::move(id)); });
}

// Skips through automatic scenes that come first, as at the beginning of an episode.
Routine TaskPlayer::SkipOpeningScenes() {
    for (int frames = 0; services_.autoCutscenes.WillRun() && frames < maxOpeningFrames; ++frames) {
        if (services_.skipController.SkipEnabled()) services_.skipController.RequestSkip();
        co_yield NextStep;
    }
}

// Anywhere else, the command would press whatever button it finds, and might buy things.
bool TaskPlayer::IsOnTaskScreen() const {
    const IView* const top = services_.viewStack.ForemostView();
    return top && (services_.mainView.IsMainView(*top) || dynamic_cast<const ChooseTaskView*>(top));
}

Routine TaskPlayer::Play(std::optional<std::string> id) {
    co_yield SkipOpeningScenes();
    if (!IsOnTaskScreen()) {
        services_.commands.Fail("Tasks begin on the main screen or in the list of tasks");
        co_return;
    }
    const auto tree = CurrentTaskTree(services_.episodes, services_.trees);
    if (!tree) {
        services_.commands.Fail("There is no episode");
        co_return;
    }
    const StoryTaskData* const task = FindTask(*tree, id);
    if (!task || !CanBePaid(*task)) co_return;

    if (IsBlockedByTutorial()) co_return;
    services_.taskFlow.InitializeTaskFlow();
    for (int quiet = 0; quiet < idleFrames; co_yield NextStep) {
        if (!tree->IsTaskCompleted(task->id)) {
            if (IsBlockedByTutorial()) co_return;
            if (!services_.flowStack.IsFlowInStack<TaskFlow>()) {
                services_.commands.Fail(
                    Format("\"{0}\" wasn't completed. The log may say why", task->id));
                co_return;
            }
        }
        SkipAndAnswer(*tree, *task);
        quiet = tree->IsTaskCompleted(task->id) && IsIdle() ? quiet + 1 : 0;
    }
}

bool TaskPlayer::IsBlockedByTutorial() {
    if (!dynamic_cast<const TutorialOverlayView*>(services_.viewStack.TopView())) return false;
    services_.commands.Fail(TutorialOverlayView::tutorialRunningError);
    return true;
}

const StoryTaskData* TaskPlayer::FindTask(const ITaskTree& tree,
                                          const std::optional<std::string>& id) {
    const std::string& episode = services_.episodes.GetCurrentEpisodeId();
    const StoryTasks open = tree.GetActiveTasks();
    const auto first = std::ranges::find(open, false, &StoryTaskData::automatic);
    const StoryTaskData* const task = id                    ? tree.GetTaskFromId(*id)
                                      : first != open.end() ? *first
                                                            : nullptr;
    if (!task)
        services_.commands.Fail(id ? Format("There is no task \"{0}\" in {1}", *id, episode)
                                   : Format("Nothing is left to do in {0}", episode));
    else if (tree.IsTaskCompleted(task->id))
        services_.commands.Fail(Format("\"{0}\" is already done", task->id));
    else if (!tree.IsTaskActive(task->id))
        services_.commands.Fail(Format("\"{0}\" can't be done yet", task->id));
    else if (task->automatic)
        services_.commands.Fail(Format("\"{0}\" plays by itself", task->id));
    else
        return task;
    return nullptr;
}

bool TaskPlayer::CanBePaid(const StoryTaskData& task) {
    if (services_.purchases.Create(task)->CanAffordTask()) return true;
    const auto cost = services_.costs.TryGetCostFromTask(services_.episodes.CurrentEpisode(), task);
    services_.commands.Fail(
        Format("\"{0}\" costs {1}, and the player has {2}", task.id, cost->amount,
               services_.inventory.GetAmount(
                   InventoryIdConverter::GameItemToInventory(ToText(cost->id)))));
    return false;
}

void TaskPlayer::SkipAndAnswer(const ITaskTree& tree, const StoryTaskData& task) {
    if (services_.skipController.SkipEnabled()) services_.skipController.RequestSkip();
    IView* const top = services_.viewStack.ForemostView();
    if (!top || services_.viewAnimations.AreAnimationsRunning()) return;
    if (const auto* const list = dynamic_cast<ChooseTaskView*>(top)) {
        if (!tree.IsTaskCompleted(task.id)) PressTask(*list, tree, task);
    } else if (!services_.mainView.IsMainView(*top)) {
        AnswerWithFirstOption(*top);
    }
}

// True if only the list of tasks, the main screen or a tutorial is waiting for a touch.
bool TaskPlayer::IsIdle() const {
    const IView* const top = services_.viewStack.TopView();
    if (!top || services_.viewAnimations.AreAnimationsRunning() ||
        services_.autoCutscenes.WillRun())
        return false;
    if (const auto* const list = dynamic_cast<const ChooseTaskView*>(top))
        return list->AwaitsAnswer();
    if (dynamic_cast<const TutorialOverlayView*>(top)) return true;
    return services_.mainView.IsMainView(*top) && !services_.flowStack.IsFlowInStack<TaskFlow>();
}
