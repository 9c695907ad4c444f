/*
 * Adds a console command that prints the current episode, its progress and a line for each task.
 * The command gets the episode and its tree when it runs, and the helpers turn a task's state and
 * price into words. Nothing is kept between runs.
 */
#include "TaskCommands.h"

#include "IFirstTaskEvaluator.h"
#include "ITaskCosts.h"
#include "ITaskTree.h"
#include "ITaskTreeFactory.h"
#include "TaskProgress.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"

namespace {
std::string StateOf(const StoryTaskData& task, const ITaskTree& tree) {
    // IsTaskActive is false for completed tasks as well as for blocked ones, so this test is what
    // separates "done" from "closed".
    if (tree.IsTaskCompleted(task.id)) return "done";
    return tree.IsTaskActive(task.id) ? "open" : "closed";
}

// Returns "auto" for tasks that play by themselves.
std::string PriceOf(const std::optional<GameItemAmount>& cost, bool isPresent) {
    // Tested first, because the amount can't be read without a cost. A task that costs 3 prints
    // "3", or "free" if it's the present.
    if (!cost) return "auto";
    return isPresent ? "free" : std::to_string(cost->amount);
}
}  // namespace

TaskCommands::TaskCommands(Commands& commands, IEpisodeModel& episodes, ITaskTreeFactory& trees,
                           ITaskProgressionCalculator& progress, ITaskCostCalculator& costs,
                           IFirstTaskEvaluator& firstTasks) {
    commands.Add("Tasks.Print",
                 "Prints the current episode and its tasks, with their states and prices",
                 [&commands, &episodes, &trees, &progress, &costs, &firstTasks] {
                     // The lambda captures the services and not the TaskCommands object, so it
                     // depends only on their lifetime.
                     const Episode* const episode = episodes.CurrentEpisode();
                     if (!episode) return commands.Fail("There is no episode");
                     PrintLine("episode " + episode->id);
                     // Without a story there is no tree to build, so the output ends after the
                     // episode's line.
                     if (!episode->story) return;
                     const auto tree = trees.CreateFromAsset(*episode->story);
                     const TaskProgress done = progress.Calculate(*tree).Current();
                     // Counts only the tasks that the player chooses, while the loop below prints
                     // all. With 5 of those and 1 automatic task, a total of 5 stands above 6
                     // lines.
                     PrintLine(Format("done {0} of {1}", done.value, done.total));
                     for (const StoryTaskData* const task : tree->GetTasks())
                         PrintLine(Format("task {0} {1} {2}", task->id, StateOf(*task, *tree),
                                          PriceOf(costs.TryGetCostFromTask(episode, *task),
                                                  firstTasks.IsTaskIdFirstPlayableTask(task->id))));
                 });
}
