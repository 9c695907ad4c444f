#include "TaskRewardGetter.h"

#include "economy/items/CommonPresents.h"
#include "foundation/text/format.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/ITaskTree.h"

#include <algorithm>

namespace {
bool IsRewardValid(const PresentPackage& package) {
    return package && !package->gameItemsPackage.items.empty();
}

PresentPackage GetDefaultReward(const TaskRewards& rewards) {
    for (const PresentPackage package :
         {rewards.interiorRewardPackage, rewards.salonRewardPackage, rewards.wardrobeRewardPackage})
        if (IsRewardValid(package)) return package;
    return nullptr;
}

PresentPackage PackageFor(const TaskRewards& rewards, StoryTaskType taskType) {
    switch (taskType) {
        case StoryTaskType::Interior: return rewards.interiorRewardPackage;
        case StoryTaskType::Salon: return rewards.salonRewardPackage;
        case StoryTaskType::Wardrobe: return rewards.wardrobeRewardPackage;
        case StoryTaskType::Undefined: break;
    }
    return GetDefaultReward(rewards);
}

// Each completed task moves on to the next default entry.
std::size_t IndexOfDefault(const ITaskTree& taskTree, std::size_t count) {
    return std::size_t(taskTree.Progress()) % count;
}
}  // namespace

// ---------------------------------------------------------------- the entry of an episode
std::shared_ptr<const TaskRewards> TaskRewardGetter::TryGetRewardsFromEpisode(
    const std::string& episodeId, const ITaskTree& taskTree) const {
    const auto config = configGetter_.Get();
    const auto own = std::ranges::find(config->rewards, episodeId, &TaskRewards::episodeId);
    if (own != config->rewards.end()) return {config, &*own};
    const auto& defaults = config->defaultRewards;
    if (defaults.empty()) return nullptr;
    return {config, &defaults[IndexOfDefault(taskTree, defaults.size())]};
}

// ---------------------------------------------------------------- for kinds of places
bool TaskRewardGetter::HasAllowedProgress(StoryTaskType taskType, const ITaskTree& taskTree) const {
    const auto config = configGetter_.Get();
    return config->allowStoryTypeRewards &&
           (!config->onlyAllowTheLastReward ||
            completedTaskTypesCalculator_.CalculatePercentageForReward(taskTree, taskType) >= 1);
}

PresentPackage TaskRewardGetter::TryGetRewardForStoryTaskType(const std::string& episodeId,
                                                              const ITaskTree& taskTree,
                                                              StoryTaskType taskType) const {
    const auto rewards = TryGetRewardsFromEpisode(episodeId, taskTree);
    if (!rewards || !HasAllowedProgress(taskType, taskTree)) return nullptr;
    const PresentPackage package = PackageFor(*rewards, taskType);
    return IsRewardValid(package) ? package : nullptr;
}

std::vector<ITaskRewardGetter::StoryTaskTypeReward>
TaskRewardGetter::IterateRewardsOfStoryTaskTypes(const std::string& episodeId,
                                                 const ITaskTree& taskTree) const {
    std::vector<StoryTaskTypeReward> found;
    for (const StoryTaskType type :
         {StoryTaskType::Interior, StoryTaskType::Salon, StoryTaskType::Wardrobe})
        if (auto package = TryGetRewardForStoryTaskType(episodeId, taskTree, type))
            found.emplace_back(type, std::move(package));
    return found;
}

std::optional<StoryTaskType> TaskRewardGetter::TryGetStoryTaskTypeFromRewardPackage(
    const std::string& episodeId, const ITaskTree& taskTree,
    const PresentPackage& rewardPackage) const {
    const auto rewards = TryGetRewardsFromEpisode(episodeId, taskTree);
    if (!rewards || !rewardPackage) return std::nullopt;
    for (const StoryTaskType type :
         {StoryTaskType::Interior, StoryTaskType::Salon, StoryTaskType::Wardrobe})
        if (PackageFor(*rewards, type) == rewardPackage) return type;
    return std::nullopt;
}

// ---------------------------------------------------------------- for a percentage of all tasks
std::vector<ProgressRewards> TaskRewardGetter::IterateProgressRewards(
    const std::string& episodeId, const ITaskTree& taskTree) const {
    const auto rewards = TryGetRewardsFromEpisode(episodeId, taskTree);
    if (!rewards || !configGetter_.Get()->allowProgressBasedRewards) return {};
    return rewards->progressRewards;
}

std::optional<ProgressRewards> TaskRewardGetter::TryGetProgressRewardsFromRewardPackage(
    const std::string& episodeId, const ITaskTree& taskTree,
    const PresentPackage& rewardPackage) const {
    if (const auto rewards = TryGetRewardsFromEpisode(episodeId, taskTree))
        for (const ProgressRewards& progressRewards : rewards->progressRewards)
            if (progressRewards.rewardPackage == rewardPackage) return progressRewards;
    return std::nullopt;
}

std::vector<PresentPackage> TaskRewardGetter::IterateAllKindOfRewards(
    const std::string& episodeId, const ITaskTree& taskTree) const {
    std::vector<PresentPackage> packages;
    for (auto& [type, package] : IterateRewardsOfStoryTaskTypes(episodeId, taskTree))
        packages.push_back(std::move(package));
    for (const ProgressRewards& progressRewards : IterateProgressRewards(episodeId, taskTree))
        packages.push_back(progressRewards.rewardPackage);
    return packages;
}

// ---------------------------------------------------------------- what has been earned
std::vector<PresentPackage> RecentlyCompletedProgressRewards::IterateRewardsToGiveFromProgress(
    const ITaskTree& taskTree, TaskProgress lastProgress) const {
    const TaskProgress now = taskProgressionCalculator_.Calculate(taskTree).Current();
    std::vector<PresentPackage> packages;
    for (const ProgressRewards& rewards :
         taskRewardGetter_.IterateProgressRewards(episodeModel_.GetCurrentEpisodeId(), taskTree))
        if (progressRewardsProvider_.HasProgressInRange(rewards, taskTree, lastProgress, now))
            packages.push_back(rewards.rewardPackage);
    return packages;
}

// Identifies a present on all of the player's devices. Contains the percentage and the number of
// tasks, so players can get a present again if the configuration changes its percentage, or if the
// episode gets new tasks.
std::string PaidTaskPresents::IdOf(const PresentPackage& package, const ITaskTree& taskTree) const {
    const std::string& episode = episodeModel_.GetCurrentEpisodeId();
    const int tasks = taskProgressionCalculator_.Calculate(taskTree).totalTasks;
    if (const auto share =
            taskRewardGetter_.TryGetProgressRewardsFromRewardPackage(episode, taskTree, package))
        return Format("chapter {0} {1}% of {2}", episode, share->progressPercentage, tasks);
    const auto type =
        taskRewardGetter_.TryGetStoryTaskTypeFromRewardPackage(episode, taskTree, package);
    return Format("chapter {0} {1} of {2}", episode, int(type.value_or(StoryTaskType::Undefined)),
                  tasks);
}

bool PaidTaskPresents::Contains(const PresentPackage& package, const ITaskTree& taskTree) const {
    return Inventory::IsPresentKnown(userSettings_, IdOf(package, taskTree));
}

void PaidTaskPresents::RemoveFrom(std::vector<PresentPackage>& packages,
                                  const ITaskTree& taskTree) const {
    std::erase_if(packages, [&](const auto& package) { return Contains(package, taskTree); });
}

bool RewardPackageCompletedChecker::IsCompleted(const PresentPackage& rewardPackage,
                                                const ITaskTree& taskTree,
                                                bool useLastProgression) const {
    if (paidPresents_.Contains(rewardPackage, taskTree)) return true;
    const std::string& episodeId = episodeModel_.GetCurrentEpisodeId();
    if (const auto type = taskRewardGetter_.TryGetStoryTaskTypeFromRewardPackage(
            episodeId, taskTree, rewardPackage))
        return completedTaskTypesCalculator_.IsTaskTypeComplete(taskTree, *type);
    const auto progressRewards = taskRewardGetter_.TryGetProgressRewardsFromRewardPackage(
        episodeId, taskTree, rewardPackage);
    return progressRewards &&
           progressRewardsProvider_.IsCompleted(*progressRewards, taskTree, useLastProgression);
}
