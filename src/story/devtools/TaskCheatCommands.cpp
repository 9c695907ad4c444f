/*
 * Registers two console commands and a panel button that take the player to a task. The button and
 * Tasks.Graph both go through OpenGraph, while Tasks.Jump looks the task up, hands it to
 * TaskJumper and stays running until the reload is over. Each of these ways needs the main view on
 * top of the view stack. The registered lambdas capture `this`, so the object must stay where it
 * is while they can be called.
 */
#include "TaskCheatCommands.h"

#include "TaskCheatFlow.h"
#include "TaskJumper.h"
#include "engine/panels/panels.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "mainflow/IMainViewController.h"
#include "story/repairs/IStoryReloader.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/TaskTreeGraph.h"
#include "story/tasks/view/ChooseTaskView.h"
#include "ui/views/stack/IViewStack.h"

TaskCheatCommands::TaskCheatCommands(Commands& commands, TaskJumper& taskJumper,
                                     IStoryReloader& storyReloader,
                                     ITaskCheatFlowFactory& taskCheatFlowFactory,
                                     IFlowStack& flowStack, IViewStack& viewStack,
                                     const IMainViewController& mainViewController)
    : commands_(commands),
      taskJumper_(taskJumper),
      storyReloader_(storyReloader),
      taskCheatFlowFactory_(taskCheatFlowFactory),
      flowStack_(flowStack),
      viewStack_(viewStack),
      mainViewController_(mainViewController),
      panel_(Panels::Add("Tasks", [this] {
          // Tests the stack on every call of the lambda, so the button gives way to the hint while
          // another view covers the main one.
          if (!IsMainScreenFree())
              Panels::Text("On the main screen, a button here leads to any task");
          else if (Panels::Button("Show all tasks"))
              OpenGraph();
      })) {
    commands.Add("Tasks.Graph", "Shows all tasks of the current episode. Press one to go there",
                 [this] {
                     if (!IsMainScreenFree()) return commands_.Fail("Go to the main screen first");
                     OpenGraph();
                 });
    // Reads the tree at each call, not once at registration, so the ids follow the current
    // episode. Without a tree the list is empty.
    const auto ids = [this] {
        std::vector<std::string> known;
        if (const auto tree = taskJumper_.CurrentTree())
            for (const StoryTaskData* const task : tree->GetTasks()) known.push_back(task->id);
        return known;
    };
    commands.Add("Tasks.Jump",
                 "Opens a task of the current episode: completes everything before it, and nothing "
                 "else. Without an id, completes the whole episode",
                 {{"id", ids}},
                 [this](std::optional<std::string> id) { return Jump(std::move(id)); });
}

// An empty stack counts as not free: the null test must come before the dereference.
bool TaskCheatCommands::IsMainScreenFree() const {
    const IView* const top = viewStack_.TopView();
    return top && mainViewController_.IsMainView(*top);
}

// Does nothing if the flow is already in the stack, so the graph can't be opened twice.
void TaskCheatCommands::OpenGraph() {
    if (!flowStack_.IsFlowInStack<TaskCheatFlow>())
        flowStack_.Push(taskCheatFlowFactory_.CreateFlow());
}

Routine TaskCheatCommands::Jump(std::optional<std::string> id) {
    const auto tree = taskJumper_.CurrentTree();
    // With an id, the lookup may fail and give null. Without one, the target is the last task that
    // the finder can name, which may also be null. The messages below tell the three failures
    // apart by the same two tests.
    const StoryTaskData* const task = !tree ? nullptr
                                      : id  ? tree->GetTaskFromId(*id)
                                            : TaskTreeTaskFinder(tree->Data()).TryFindLastTask();
    if (!task) {
        commands_.Fail(!tree ? "There is no episode with tasks"
                       : id  ? Format("There is no task \"{0}\" in {1}", *id, tree->Data().id)
                             : Format("There is nothing to do in {0}", tree->Data().id));
        co_return;
    }
    // Has to come before the test of the main screen, which would fail while this view is still on
    // top.
    co_yield ChooseTaskView::CloseIfOnTop(viewStack_);  // it would still show the old tasks
    if (!IsMainScreenFree()) {
        commands_.Fail("Go to the main screen first");
        co_return;
    }
    // With an id, that task is left open. Without one, IncludeTask::Yes completes the last task as
    // well. The loop then keeps the command running until the reloader is idle.
    taskJumper_.SetTaskActive(task->id, id ? IncludeTask::No : IncludeTask::Yes);
    while (storyReloader_.IsBusy()) co_yield NextStep;
}
