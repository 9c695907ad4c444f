#pragma once
#include "TaskRewardProgress.h"

class Commands;
struct IEpisodeModel;
struct ITaskProgressionRewards;
struct ITaskRewardGetter;
struct ITaskTreeFactory;

// Prints the presents and gifts of the current episode.
class TaskRewardCommands {
public:
    TaskRewardCommands(Commands& commands, IEpisodeModel& episodeModel,
                       ITaskTreeFactory& taskTreeFactory, ITaskRewardGetter& taskRewardGetter,
                       ITaskProgressionRewards& taskProgressionRewards,
                       ITaskProgressionCalculator& taskProgressionCalculator,
                       IStoryTaskTypeProvider& storyTaskTypeProvider);

private:
    void PrintPresents(const std::string& episodeId, const ITaskTree& taskTree) const;
    void PrintGifts(const ITaskTree& taskTree) const;

    const ITaskRewardGetter& taskRewardGetter_;
    const ITaskProgressionRewards& taskProgressionRewards_;
    const ITaskProgressionCalculator& taskProgressionCalculator_;
    const ProgressRewardsProvider progressRewards_;
    const CompletedTaskTypesCalculator completedTaskTypes_;
};
