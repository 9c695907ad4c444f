#include "TaskRewardCommands.h"

#include "ITaskProgressionRewards.h"
#include "ITaskRewardGetter.h"
#include "foundation/collections/contains.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/ITaskTreeFactory.h"

#include <cmath>

TaskRewardCommands::TaskRewardCommands(Commands& commands, IEpisodeModel& episodeModel,
                                       ITaskTreeFactory& taskTreeFactory,
                                       ITaskRewardGetter& taskRewardGetter,
                                       ITaskProgressionRewards& taskProgressionRewards,
                                       ITaskProgressionCalculator& taskProgressionCalculator,
                                       IStoryTaskTypeProvider& storyTaskTypeProvider)
    : taskRewardGetter_(taskRewardGetter),
      taskProgressionRewards_(taskProgressionRewards),
      taskProgressionCalculator_(taskProgressionCalculator),
      progressRewards_(taskProgressionCalculator),
      completedTaskTypes_(storyTaskTypeProvider) {
    commands.Add("Tasks.Rewards",
                 "Prints the current episode's presents, by the number of tasks, and its gifts",
                 [this, &commands, &episodeModel, &taskTreeFactory] {
                     const Episode* const episode = episodeModel.CurrentEpisode();
                     if (!episode || !episode->story)
                         return commands.Fail("There is no episode with tasks");
                     const auto tree = taskTreeFactory.CreateFromAsset(*episode->story);
                     PrintPresents(episode->id, *tree);
                     PrintGifts(*tree);
                 });
}

static std::string Items(const PresentPackage& package) {
    std::string items;
    for (const GameItemAmount& item : package->gameItemsPackage.items)
        items += Format(" {0} {1}", ToText(item.id), item.amount);
    return items;
}

static const char* StateOf(bool isEarned, bool isGiven) {
    return isGiven ? "given" : isEarned ? "due" : "ahead";
}

void TaskRewardCommands::PrintPresents(const std::string& episodeId,
                                       const ITaskTree& taskTree) const {
    const int total = taskProgressionCalculator_.Calculate(taskTree).totalTasks;
    const auto recent =
        completedTaskTypes_.GetCompletedTaskTypes(taskTree, taskTree.GetLastCompletedTaskIds());
    for (const auto& [type, package] :
         taskRewardGetter_.IterateRewardsOfStoryTaskTypes(episodeId, taskTree)) {
        const float share = completedTaskTypes_.CalculatePercentageForReward(taskTree, type);
        const bool isEarned = completedTaskTypes_.IsTaskTypeComplete(taskTree, type);
        const bool isNew = Contains(recent, type);
        PrintLine(Format("present {0} {1}{2}", int(std::round(share * float(total))),
                         StateOf(isEarned, isEarned && !isNew), Items(package)));
    }
    for (const ProgressRewards& rewards :
         taskRewardGetter_.IterateProgressRewards(episodeId, taskTree))
        PrintLine(Format("present {0} {1}{2}",
                         progressRewards_.GetAdjustedProgress(rewards, taskTree).value,
                         StateOf(progressRewards_.IsCompleted(rewards, taskTree, false),
                                 progressRewards_.IsCompleted(rewards, taskTree, true)),
                         Items(rewards.rewardPackage)));
}

void TaskRewardCommands::PrintGifts(const ITaskTree& taskTree) const {
    if (!taskProgressionRewards_.Enabled()) return;
    for (const StoryTaskData* const task : taskTree.GetTasks())
        if (const auto package = taskProgressionRewards_.GetRewardPackageForTask(*task, taskTree);
            package && !task->automatic)
            PrintLine(Format("gift {0}{1}", task->id, Items(package)));
}
