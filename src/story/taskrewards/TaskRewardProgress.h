// Calculates when presents are due: after a certain percentage of all tasks, or all tasks in one
// kind of place.
#pragma once
#include "TaskRewardsConfig.h"
#include "story/tasks/model/StoryTaskType.h"
#include "story/tasks/model/TaskProgress.h"
#include "story/tasks/model/TaskTreeGraph.h"

class ProgressRewardsProvider {
public:
    explicit ProgressRewardsProvider(const ITaskProgressionCalculator& taskProgressionCalculator)
        : taskProgressionCalculator_(taskProgressionCalculator) {}

    // True if enough tasks are done. With useLastProgression, the last completed tasks don't count.
    bool IsCompleted(const ProgressRewards& progressRewards, const ITaskTree& taskTree,
                     bool useLastProgression) const;
    // The number of tasks that earns the present.
    TaskProgress GetAdjustedProgress(const ProgressRewards& progressRewards,
                                     const ITaskTree& taskTree) const {
        return GetAdjustedProgressFromPercentage(float(progressRewards.progressPercentage),
                                                 taskTree);
    }
    TaskProgress GetAdjustedProgressFromPercentage(float percentage,
                                                   const ITaskTree& taskTree) const;
    // True if the present is due after fromProgress, and no later than untilProgress.
    bool HasProgressInRange(const ProgressRewards& progressRewards, const ITaskTree& taskTree,
                            TaskProgress fromProgress, TaskProgress untilProgress) const;

private:
    const ITaskProgressionCalculator& taskProgressionCalculator_;
};

// Finds out which kinds of places are finished. Tasks that play by themselves don't count.
class CompletedTaskTypesCalculator {
public:
    explicit CompletedTaskTypesCalculator(const IStoryTaskTypeProvider& storyTaskTypeProvider)
        : storyTaskTypeProvider_(storyTaskTypeProvider) {}

    // The kinds of places of these tasks in which nothing is left to do. May contain a kind twice.
    std::vector<StoryTaskType> GetCompletedTaskTypes(
        const ITaskTree& taskTree, const std::vector<std::string>& lastCompletedTaskIds) const;
    // Undefined stands for all kinds.
    bool IsTaskTypeComplete(const ITaskTree& taskTree, StoryTaskType taskType) const;
    // Where the last task of this kind is on the episode's bar: 1 if it's the very last one, or if
    // there is none.
    float CalculatePercentageForReward(const ITaskTree& taskTree, StoryTaskType taskType) const;

private:
    const IStoryTaskTypeProvider& storyTaskTypeProvider_;
    mutable TaskTreeIndexCalculator taskTreeIndexCalculator_;
};
