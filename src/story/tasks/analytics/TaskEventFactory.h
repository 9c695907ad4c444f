// Creates events about tasks, and fills in the members that all of them have.
#pragma once
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/ITaskCosts.h"
#include "story/tasks/model/TaskTreeGraph.h"

class TaskEventFactory {
public:
    TaskEventFactory(const IEpisodeModel& episodeModel,
                     const ITaskCostCalculator& taskCostCalculator)
        : episodeModel_(episodeModel), taskCostCalculator_(taskCostCalculator) {}

    // TaskEvent must have a constructor that takes the task's data, a cost, the episode's id and
    // an index. Members beyond those are left for the caller to fill in.
    template <class TaskEvent>
    TaskEvent Create(const StoryTaskData& taskData, const ITaskTree& taskTree) {
        // The calculator may give no cost. With 5 in the task's data, a calculated 3 is reported
        // as 3, and no result as 5.
        const auto cost =
            taskCostCalculator_.TryGetCostFromTask(episodeModel_.CurrentEpisode(), taskData);
        return TaskEvent(taskData, cost ? cost->amount : taskData.cost,
                         episodeModel_.GetCurrentEpisodeId(),
                         indices_.CalculateIndexFromTaskId(taskTree, taskData.id));
    }

private:
    const IEpisodeModel& episodeModel_;
    const ITaskCostCalculator& taskCostCalculator_;
    TaskTreeIndexCalculator indices_;
};
