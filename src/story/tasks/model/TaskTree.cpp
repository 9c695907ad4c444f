/*
 * Answers questions about an episode's tasks by combining the tree's data with the player's saved
 * progress, and records changes to that progress. Whether a task is completed is looked up in the
 * saved ids each time, and whether it's active follows from that and its dependencies. Each change
 * edits the saved lists, raises its events and then asks for a save. The task pointers in the
 * results belong to the tree's data, not to the caller.
 */
#include "TaskTree.h"

#include "ITaskEvents.h"
#include "ITaskTreeFactory.h"
#include "foundation/collections/contains.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"

#include <algorithm>

namespace {
void RemoveFirst(std::vector<std::string>& ids, std::string_view id) {
    // A missing id is ignored, and the test is needed because erasing end() is undefined. If the
    // id occurs twice, the later one stays.
    if (const auto found = std::ranges::find(ids, id); found != ids.end()) ids.erase(found);
}
}  // namespace

std::shared_ptr<ITaskTree> CurrentTaskTree(const IEpisodeModel& episodes, ITaskTreeFactory& trees) {
    const Episode* const episode = episodes.CurrentEpisode();
    // Callers must test for null, which they get if there is no episode or if it has no story.
    return episode && episode->story ? trees.CreateFromAsset(*episode->story) : nullptr;
}

// ---------------------------------------------------------------- queries
template <class Test> StoryTasks TaskTree::FilterTasks(Test test) const {
    StoryTasks tasks;
    // The loop variable has to be a reference, because the result keeps its address. Going through
    // the data in order gives these lists the order of the file.
    for (const StoryTaskData& task : data_.tasks)
        if (test(task)) tasks.push_back(&task);
    return tasks;
}

StoryTasks TaskTree::GetTasks() const {
    return FilterTasks([](const auto&) { return true; });
}
StoryTasks TaskTree::GetActiveTasks() const {
    return FilterTasks([this](const StoryTaskData& task) { return IsTaskActive(task.id); });
}
StoryTasks TaskTree::GetCompletedTasks() const {
    return FilterTasks([this](const StoryTaskData& task) { return IsTaskCompleted(task.id); });
}
StoryTasks TaskTree::GetRoots() const {
    return FilterTasks([this](const StoryTaskData& task) {
        return data_.dependencies.DependenciesOf(task.id).empty();
    });
}
StoryTasks TaskTree::GetDependingTasks(std::string_view taskId) const {
    return FilterTasks([this, taskId](const StoryTaskData& task) {
        // Finds direct followers only, whatever their state. If b depends on a, and c on b, asking
        // for a gives b but not c.
        return Contains(data_.dependencies.DependenciesOf(task.id), taskId);
    });
}

const StoryTaskData* TaskTree::GetTaskFromId(std::string_view taskId) const {
    return data_.Find(taskId);
}

std::vector<std::string> TaskTree::GetActiveTaskIds() const {
    std::vector<std::string> ids;
    for (const StoryTaskData* const task : GetActiveTasks()) ids.push_back(task->id);
    return ids;
}

bool TaskTree::IsTaskCompleted(std::string_view taskId) const {
    return Contains(GetStateData().completedTaskIds, taskId);
}

bool TaskTree::IsTaskActive(std::string_view taskId) const {
    // all_of is true for an empty list, so a root is active until it's completed. If b depends on
    // a and c, completing a alone doesn't open b.
    return !IsTaskCompleted(taskId) &&
           std::ranges::all_of(data_.dependencies.DependenciesOf(taskId),
                               [this](const std::string& id) { return IsTaskCompleted(id); });
}

bool TaskTree::AnyLeft() const {
    // Stops at the first active task, without building the whole list.
    return std::ranges::any_of(data_.tasks,
                               [this](const StoryTaskData& task) { return IsTaskActive(task.id); });
}

const std::vector<std::string>& TaskTree::GetLastCompletedTaskIds() const {
    return GetStateData().lastCompletedTaskIds;
}

StoryTasks TaskTree::GetLastCompletedTasks() const {
    StoryTasks tasks;
    for (const std::string& id : GetLastCompletedTaskIds()) tasks.push_back(GetTaskFromId(id));
    return tasks;
}

int TaskTree::LastProgress() const {
    // Counts instead of subtracting the lengths of the lists, as the last completed ids may
    // include tasks that the content no longer has. With a, b and c completed, and c and a removed
    // x among the last ones, the result is 2, while subtracting would give 1.
    return int(std::ranges::count_if(GetCompletedTasks(), [this](const StoryTaskData* task) {
        return !Contains(GetLastCompletedTaskIds(), task->id);
    }));
}

// ---------------------------------------------------------------- changes
// TaskFlow listens to TaskCompleted and pays the price. The save is written as a whole at the end
// of the frame, so price and task reach the disk together.
void TaskTree::CompleteTask(std::string taskId) {
    // Comes before the event, so listeners already find the task completed, and tasks that were
    // waiting only for it active.
    progression_.State().completedTaskIds.push_back(taskId);
    taskEvents_.TaskCompleted.Raise(data_.id, *this, taskId);
    // Asks for the state again, so it doesn't rely on a reference taken before the listeners ran.
    progression_.State().lastCompletedTaskIds.push_back(taskId);
    taskEvents_.LastCompletedTasksChanged.Raise(data_.id, *this);
    // Comes after both events, so whatever listeners changed while handling them is in place when
    // the save is requested.
    progression_.SaveNow();
}

// Takes the id by value, which matters if the caller passes one from the saved lists: erasing from
// the first list would change a reference before the second search.
void TaskTree::UncompleteTask(std::string taskId) {
    RemoveFirst(progression_.State().completedTaskIds, taskId);
    RemoveFirst(progression_.State().lastCompletedTaskIds, taskId);
    taskEvents_.LastCompletedTasksChanged.Raise(data_.id, *this);
    progression_.Save();
}

void TaskTree::SetCompletedTasks(std::vector<std::string> taskIds) {
    // Replaces the whole state. Fields that aren't named here get their defaults, and that is what
    // empties the last completed ids.
    progression_.State() = {.completedTaskIds = std::move(taskIds)};
    taskEvents_.LastCompletedTasksChanged.Raise(data_.id, *this);
    progression_.Save();
}

void TaskTree::ClearLastCompletedTask() {
    // The completed ids stay, so LastProgress now counts every completed task that the data still
    // has.
    progression_.State().lastCompletedTaskIds.clear();
    taskEvents_.LastCompletedTasksChanged.Raise(data_.id, *this);
    progression_.Save();
}
