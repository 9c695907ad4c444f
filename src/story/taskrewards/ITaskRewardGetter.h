// The presents along an episode's progress bar. Packages are compared by address, and each new
// configuration creates new ones, so ask for them every time instead of keeping them.
#pragma once
#include "TaskRewardsConfig.h"
#include "story/tasks/model/StoryTaskType.h"

#include <optional>

struct ITaskTree;

struct ITaskRewardGetter {
    using StoryTaskTypeReward = std::pair<StoryTaskType, PresentPackage>;

    virtual ~ITaskRewardGetter() = default;
    // The present for all tasks in one kind of place, or null.
    virtual PresentPackage TryGetRewardForStoryTaskType(const std::string& episodeId,
                                                        const ITaskTree& taskTree,
                                                        StoryTaskType taskType) const = 0;
    virtual std::vector<StoryTaskTypeReward> IterateRewardsOfStoryTaskTypes(
        const std::string& episodeId, const ITaskTree& taskTree) const = 0;
    // The presents for certain percentages of all tasks, in the order of the configuration.
    virtual std::vector<ProgressRewards> IterateProgressRewards(
        const std::string& episodeId, const ITaskTree& taskTree) const = 0;
    virtual std::vector<PresentPackage> IterateAllKindOfRewards(
        const std::string& episodeId, const ITaskTree& taskTree) const = 0;

    // What the player gets a package for. Empty if it's for something else.
    virtual std::optional<StoryTaskType> TryGetStoryTaskTypeFromRewardPackage(
        const std::string& episodeId, const ITaskTree& taskTree,
        const PresentPackage& rewardPackage) const = 0;
    virtual std::optional<ProgressRewards> TryGetProgressRewardsFromRewardPackage(
        const std::string& episodeId, const ITaskTree& taskTree,
        const PresentPackage& rewardPackage) const = 0;
    // Null if the configuration has nothing for the episode.
    virtual std::shared_ptr<const TaskRewards> TryGetRewardsFromEpisode(
        const std::string& episodeId, const ITaskTree& taskTree) const = 0;
};
