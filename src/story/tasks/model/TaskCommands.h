/*
 * Adds its console command on construction and keeps no fields, so the services passed in must
 * live as long as the command.
 */
#pragma once

class Commands;
struct IEpisodeModel;
struct IFirstTaskEvaluator;
struct ITaskCostCalculator;
struct ITaskProgressionCalculator;
struct ITaskTreeFactory;

// Prints the tasks of the current episode.
struct TaskCommands {
    TaskCommands(Commands& commands, IEpisodeModel& episodes, ITaskTreeFactory& trees,
                 ITaskProgressionCalculator& progress, ITaskCostCalculator& costs,
                 IFirstTaskEvaluator& firstTasks);
};
