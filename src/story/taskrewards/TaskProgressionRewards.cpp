#include "TaskProgressionRewards.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/text/format.h"
#include "level/next/IMainProgressionModel.h"
#include "level/start/IBoosterModel.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/IFirstTaskEvaluator.h"
#include "story/tasks/model/ITaskTree.h"

#include <algorithm>

void TaskProgressionRewardsGroup::Members(MemberList& m) {
    m("taskTier", taskTier,
      "If the task has a tier greater or equal than this value, a reward from this group will be "
      "associated to the task.");
    m("rewards", rewards, "A matching task will give one of these rewards.");
}

void TaskProgressionRewardsConfig::Members(MemberList& m) {
    m("enabled", enabled, "Is the feature enabled?");
    m("groups", rewardsGroups,
      "We define groups of rewards for tasks to determine which rewards are given when completing "
      "a task.");
}

// ---------------------------------------------------------------- choosing the gift
// The < is meant: boosters only become gifts one level after players can use them.
bool AllowedGameItemsAsRewards::IsGameItemAllowedAsReward(const GameItemId& gameItemId) const {
    const IBoosterDefinition* const booster = boosterModel_.GetBoosterDefinition(gameItemId.item);
    return !booster || booster->MetaData().unlockAtLevelIndex < mainProgressionModel_.GetProgress();
}

std::vector<GameItemAmount> AllowedGameItemsAsRewards::BuildAllowedRewardsList(
    const std::vector<GameItemAmount>& rewards) const {
    std::vector<GameItemAmount> allowed;
    std::ranges::copy_if(rewards, std::back_inserter(allowed), [this](const GameItemAmount& item) {
        return IsGameItemAllowedAsReward(item.id);
    });
    return allowed;
}

// If two groups have the same tier, the last one wins. Groups without any allowed item are skipped.
std::vector<GameItemAmount> TaskProgressionRewards::FindBestRewardsForTier(int tier) const {
    const auto config = configGetter_.Get();
    std::vector<GameItemAmount> best;
    int bestTier = 0;
    for (const TaskProgressionRewardsGroup& group : config->rewardsGroups) {
        if (group.taskTier > tier || (!best.empty() && group.taskTier < bestTier)) continue;
        auto allowed = allowedGameItemsAsRewards_.BuildAllowedRewardsList(group.rewards);
        if (allowed.empty()) continue;
        best = std::move(allowed);
        bestTier = group.taskTier;
    }
    return best;
}

PresentPackage TaskProgressionRewards::GetRewardPackageForTask(const StoryTaskData& task,
                                                               const ITaskTree& taskTree) const {
    const Episode* const episode = episodeModel_.CurrentEpisode();
    if (firstTaskEvaluator_.IsTaskIdFirstPlayableTask(task.id) || (episode && episode->special))
        return nullptr;
    const std::vector<GameItemAmount> rewards = FindBestRewardsForTier(task.tier);
    if (rewards.empty()) return nullptr;
    const StoryTasks tasks = taskTree.GetTasks();
    const auto place = std::ranges::find(tasks, &task);
    const std::size_t index = place == tasks.end() ? 0 : std::size_t(place - tasks.begin());
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->style = PresentStyle::Blue;
    package->gameItemsPackage.items = {rewards[index % rewards.size()]};
    return package;
}

// ---------------------------------------------------------------- when the task is done
void TaskProgressionRewardsGiver::HandleTaskCompleted(const std::string& taskTreeId,
                                                      ITaskTree& taskTree,
                                                      const std::string& taskId) {
    const StoryTaskData* const task = taskTree.GetTaskFromId(taskId);
    if (!task || !taskProgressionRewards_.Enabled()) return;
    if (const auto package = taskProgressionRewards_.GetRewardPackageForTask(*task, taskTree))
        gameItemsDistributor_.Distribute({package->gameItemsPackage, "TaskProgressionRewardsGiver",
                                          Format("gift {0} {1}", taskTreeId, taskId)});
}
