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
#include "story/customization/choosing/AnswerInHaste.h"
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
constexpr int quietFrames = 3;          // what follows a task may take a moment to begin
constexpr int framesOfBeginning = 600;  // then gives up: a scene that can't be loaded stays due

// In the list, each button's name is its index.
void PressTask(const ChooseTaskView& list, const ITaskTree& tree, const StoryTaskData& task) {
    const StoryTasks open = tree.GetActiveTasks();
    const auto index = std::ranges::find(open, &task) - open.begin();
    if (Node* const button = list.TaskArea().FindNode(std::to_string(index)))
        if (auto* const choice = button->FindBelow<IChooseTaskButton>()) choice->Clicked.Raise();
}

}  // namespace

TaskPlayer::TaskPlayer(const TaskPlayerServices& services) : s_(services) {
    s_.commands.Add("Tasks.Play",
                    "Plays a task, by default the first open one, and skips what it can", {{"id"}},
                    [this](std::optional<std::string> id) { return Play(std::move(id)); });
}

// Skips through automatic scenes that come first, as at the beginning of an episode.
Routine TaskPlayer::SkipOpeningScenes() {
    for (int frames = 0; s_.autoCutscenes.WillRun() && frames < framesOfBeginning; ++frames) {
        if (s_.skipController.SkipEnabled()) s_.skipController.RequestSkip();
        co_yield NextStep;
    }
}

// Anywhere else, the command would press whatever button it finds, and buy things.
bool TaskPlayer::IsWhereTasksBegin() const {
    const IView* const top = s_.viewStack.ForemostView();
    return top && (s_.mainView.IsMainView(*top) || dynamic_cast<const ChooseTaskView*>(top));
}

Routine TaskPlayer::Play(std::optional<std::string> id) {
    co_yield SkipOpeningScenes();
    if (!IsWhereTasksBegin()) {
        s_.commands.Fail("Tasks begin on the main screen or in the list of tasks");
        co_return;
    }
    const auto tree = CurrentTaskTree(s_.episodes, s_.trees);
    if (!tree) {
        s_.commands.Fail("There is no episode");
        co_return;
    }
    const StoryTaskData* const task = FindTask(*tree, id);
    if (!task || !CanBePaid(*task)) co_return;

    if (IsTutorialInTheWay()) co_return;
    s_.taskFlow.InitializeTaskFlow();
    for (int quiet = 0; quiet < quietFrames; co_yield NextStep) {
        if (!tree->IsTaskCompleted(task->id)) {
            if (IsTutorialInTheWay()) co_return;
            if (!s_.flowStack.IsFlowInStack<TaskFlow>()) {
                s_.commands.Fail(Format("\"{0}\" wasn't completed. The log may say why", task->id));
                co_return;
            }
        }
        Hurry(*tree, *task);
        quiet = tree->IsTaskCompleted(task->id) && IsAtRest() ? quiet + 1 : 0;
    }
}

bool TaskPlayer::IsTutorialInTheWay() {
    if (!dynamic_cast<const TutorialOverlayView*>(s_.viewStack.TopView())) return false;
    s_.commands.Fail(TutorialOverlayView::comesFirst);
    return true;
}

const StoryTaskData* TaskPlayer::FindTask(const ITaskTree& tree,
                                          const std::optional<std::string>& id) {
    const std::string& episode = s_.episodes.GetCurrentEpisodeId();
    const StoryTasks open = tree.GetActiveTasks();
    const auto first = std::ranges::find(open, false, &StoryTaskData::automatic);
    const StoryTaskData* const task = id                    ? tree.GetTaskFromId(*id)
                                      : first != open.end() ? *first
                                                            : nullptr;
    if (!task)
        s_.commands.Fail(id ? Format("There is no task \"{0}\" in {1}", *id, episode)
                            : Format("Nothing is left to do in {0}", episode));
    else if (tree.IsTaskCompleted(task->id))
        s_.commands.Fail(Format("\"{0}\" is already done", task->id));
    else if (!tree.IsTaskActive(task->id))
        s_.commands.Fail(Format("\"{0}\" can't be done yet", task->id));
    else if (task->automatic)
        s_.commands.Fail(Format("\"{0}\" plays by itself", task->id));
    else
        return task;
    return nullptr;
}

bool TaskPlayer::CanBePaid(const StoryTaskData& task) {
    if (s_.purchases.Create(task)->CanAffordTask()) return true;
    const auto cost = s_.costs.TryGetCostFromTask(s_.episodes.CurrentEpisode(), task);
    s_.commands.Fail(Format(
        "\"{0}\" costs {1}, and the player has {2}", task.id, cost->amount,
        s_.inventory.GetAmount(InventoryIdConverter::GameItemToInventory(ToText(cost->id)))));
    return false;
}

void TaskPlayer::Hurry(const ITaskTree& tree, const StoryTaskData& task) {
    if (s_.skipController.SkipEnabled()) s_.skipController.RequestSkip();
    IView* const top = s_.viewStack.ForemostView();
    if (!top || s_.viewAnimations.AreAnimationsRunning()) return;
    if (const auto* const list = dynamic_cast<ChooseTaskView*>(top)) {
        if (!tree.IsTaskCompleted(task.id)) PressTask(*list, tree, task);
    } else if (!s_.mainView.IsMainView(*top)) {
        AnswerInHaste(*top);
    }
}

// True if only the list of tasks, the main screen or a tutorial is waiting for a touch.
bool TaskPlayer::IsAtRest() const {
    const IView* const top = s_.viewStack.TopView();
    if (!top || s_.viewAnimations.AreAnimationsRunning() || s_.autoCutscenes.WillRun())
        return false;
    if (const auto* const list = dynamic_cast<const ChooseTaskView*>(top))
        return list->AwaitsAnswer();
    if (dynamic_cast<const TutorialOverlayView*>(top)) return true;
    return s_.mainView.IsMainView(*top) && !s_.flowStack.IsFlowInStack<TaskFlow>();
}
