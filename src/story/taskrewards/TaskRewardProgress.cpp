#include "TaskRewardProgress.h"

#include "story/tasks/model/ITaskTree.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- a percentage of all tasks
bool ProgressRewardsProvider::IsCompleted(const ProgressRewards& progressRewards,
                                          const ITaskTree& taskTree,
                                          bool useLastProgression) const {
    const TaskProgressionResult progress = taskProgressionCalculator_.Calculate(taskTree);
    return (useLastProgression ? progress.Last() : progress.Current()) >=
           GetAdjustedProgress(progressRewards, taskTree);
}

TaskProgress ProgressRewardsProvider::GetAdjustedProgressFromPercentage(
    float percentage, const ITaskTree& taskTree) const {
    const int total = taskProgressionCalculator_.Calculate(taskTree).totalTasks;
    return {int(std::ceil(float(total) * percentage / 100)), total};
}

bool ProgressRewardsProvider::HasProgressInRange(const ProgressRewards& progressRewards,
                                                 const ITaskTree& taskTree,
                                                 TaskProgress fromProgress,
                                                 TaskProgress untilProgress) const {
    const TaskProgress due = GetAdjustedProgress(progressRewards, taskTree);
    return fromProgress < due && due <= untilProgress;
}

// ---------------------------------------------------------------- kinds of places
static StoryTasks PlayableTasks(const ITaskTree& taskTree) {
    StoryTasks tasks = taskTree.GetTasks();
    std::erase_if(tasks, [](const StoryTaskData* task) { return task->automatic; });
    return tasks;
}

std::vector<StoryTaskType> CompletedTaskTypesCalculator::GetCompletedTaskTypes(
    const ITaskTree& taskTree, const std::vector<std::string>& lastCompletedTaskIds) const {
    std::vector<StoryTaskType> types;
    for (const std::string& id : lastCompletedTaskIds) {
        const StoryTaskData* const task = taskTree.GetTaskFromId(id);
        if (!task || task->automatic) continue;
        const StoryTaskType type = storyTaskTypeProvider_.GetTaskType(*task);
        if (IsTaskTypeComplete(taskTree, type)) types.push_back(type);
    }
    return types;
}

bool CompletedTaskTypesCalculator::IsTaskTypeComplete(const ITaskTree& taskTree,
                                                      StoryTaskType taskType) const {
    return std::ranges::all_of(PlayableTasks(taskTree), [&](const StoryTaskData* task) {
        return (taskType != StoryTaskType::Undefined &&
                storyTaskTypeProvider_.GetTaskType(*task) != taskType) ||
               taskTree.IsTaskCompleted(task->id);
    });
}

float CompletedTaskTypesCalculator::CalculatePercentageForReward(const ITaskTree& taskTree,
                                                                 StoryTaskType taskType) const {
    StoryTasks tasks = PlayableTasks(taskTree);
    std::ranges::stable_sort(tasks, {}, [&](const StoryTaskData* task) {
        return taskTreeIndexCalculator_.CalculateIndexFromTaskId(taskTree, task->id);
    });
    for (std::size_t position = tasks.size(); position > 0; --position)
        if (storyTaskTypeProvider_.GetTaskType(*tasks[position - 1]) == taskType)
            return float(position) / float(tasks.size());
    return 1;
}
