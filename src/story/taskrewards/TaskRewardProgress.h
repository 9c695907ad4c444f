// When presents are due: for a share of all tasks, or for all tasks in one kind of place.
#pragma once
#include "TaskRewardsConfig.h"
#include "story/tasks/model/StoryTaskType.h"
#include "story/tasks/model/TaskProgress.h"
#include "story/tasks/model/TaskTreeGraph.h"

class ProgressRewardsProvider {
public:
    explicit ProgressRewardsProvider(const ITaskProgressionCalculator& taskProgressionCalculator)
        : taskProgressionCalculator_(taskProgressionCalculator) {}

    // Now, or before the last completions.
    bool IsCompleted(const ProgressRewards& progressRewards, const ITaskTree& taskTree,
                     bool useLastProgression) const;
    // The number of tasks that earns it.
    TaskProgress GetAdjustedProgress(const ProgressRewards& progressRewards,
                                     const ITaskTree& taskTree) const {
        return GetAdjustedProgressFromPercentage(float(progressRewards.progressPercentage),
                                                 taskTree);
    }
    TaskProgress GetAdjustedProgressFromPercentage(float percentage,
                                                   const ITaskTree& taskTree) const;
    // Behind the first one, and not behind the second one.
    bool HasProgressInRange(const ProgressRewards& progressRewards, const ITaskTree& taskTree,
                            TaskProgress fromProgress, TaskProgress untilProgress) const;

private:
    const ITaskProgressionCalculator& taskProgressionCalculator_;
};

// Tasks that play by themselves don't count.
class CompletedTaskTypesCalculator {
public:
    explicit CompletedTaskTypesCalculator(const IStoryTaskTypeProvider& storyTaskTypeProvider)
        : storyTaskTypeProvider_(storyTaskTypeProvider) {}

    // The kinds of places of these tasks in which nothing is left to do. One may be there twice.
    std::vector<StoryTaskType> GetCompletedTaskTypes(
        const ITaskTree& taskTree, const std::vector<std::string>& lastCompletedTaskIds) const;
    // Undefined stands for all of them.
    bool IsTaskTypeComplete(const ITaskTree& taskTree, StoryTaskType taskType) const;
    // The share of the story behind which the last of its tasks is: 1 for the very last one.
    float CalculatePercentageForReward(const ITaskTree& taskTree, StoryTaskType taskType) const;

private:
    const IStoryTaskTypeProvider& storyTaskTypeProvider_;
    mutable TaskTreeIndexCalculator taskTreeIndexCalculator_;
};
