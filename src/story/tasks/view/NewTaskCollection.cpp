#include "NewTaskCollection.h"

#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/tasks/model/ITaskTree.h"

#include <algorithm>

static StoryTasks OpenTasksToChoose(const ITaskTree& tree) {
    StoryTasks open = tree.GetActiveTasks();
    std::erase_if(open, [](const StoryTaskData* task) { return task->automatic; });
    return open;
}

NewTaskCollectionController::NewTaskCollectionController(INewTaskCollection& newTaskCollection,
                                                         IPlayCutsceneEvents& events)
    : newTaskCollection_(newTaskCollection),
      preView_(events.PreView.Register([this](const PlayCutsceneEventData& eventData) {
          return StoreOpenTasks(eventData.taskTree);
      })),
      taskCompleted_(events.CutsceneTaskCompleted.Connect(
          [this](const PlayCutsceneEventData& eventData) { Collect(*eventData.taskTree); })) {}

// Drops new tasks that haven't been shown by now.
Routine NewTaskCollectionController::StoreOpenTasks(std::shared_ptr<const ITaskTree> tree) {
    newTaskCollection_.Clear();
    oldActiveTasks_ = OpenTasksToChoose(*tree);
    co_return;
}

void NewTaskCollectionController::Collect(const ITaskTree& tree) {
    for (const StoryTaskData* const task : OpenTasksToChoose(tree))
        if (std::ranges::count(oldActiveTasks_, task) == 0) newTaskCollection_.AddNewTask(*task);
}
