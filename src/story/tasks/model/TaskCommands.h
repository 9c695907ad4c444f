#pragma once

class Commands;
struct IEpisodeModel;
struct IFirstTaskEvaluator;
struct ITaskCostCalculator;
struct ITaskProgressionCalculator;
struct ITaskTreeFactory;

// Shows what there is to do.
struct TaskCommands {
    TaskCommands(Commands& commands, IEpisodeModel& episodes, ITaskTreeFactory& trees,
                 ITaskProgressionCalculator& progress, ITaskCostCalculator& costs,
                 IFirstTaskEvaluator& firstTasks);
};
