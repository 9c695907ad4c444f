// The presents along the bar of an episode. A package is known by being the same object: ask anew
// for each use, since a new configuration brings new ones.
#pragma once
#include "TaskRewardsConfig.h"
#include "story/tasks/model/StoryTaskType.h"

#include <optional>

struct ITaskTree;

struct ITaskRewardGetter {
    using StoryTaskTypeReward = std::pair<StoryTaskType, PresentPackage>;

    virtual ~ITaskRewardGetter() = default;
    // For all tasks in one kind of place. Null when there is none.
    virtual PresentPackage TryGetRewardForStoryTaskType(const std::string& episodeId,
                                                        const ITaskTree& taskTree,
                                                        StoryTaskType taskType) const = 0;
    virtual std::vector<StoryTaskTypeReward> IterateRewardsOfStoryTaskTypes(
        const std::string& episodeId, const ITaskTree& taskTree) const = 0;
    // For a share of all tasks, in the order of the configuration.
    virtual std::vector<ProgressRewards> IterateProgressRewards(
        const std::string& episodeId, const ITaskTree& taskTree) const = 0;
    virtual std::vector<PresentPackage> IterateAllKindOfRewards(
        const std::string& episodeId, const ITaskTree& taskTree) const = 0;

    // What a package is for.
    virtual std::optional<StoryTaskType> TryGetStoryTaskTypeFromRewardPackage(
        const std::string& episodeId, const ITaskTree& taskTree,
        const PresentPackage& rewardPackage) const = 0;
    virtual std::optional<ProgressRewards> TryGetProgressRewardsFromRewardPackage(
        const std::string& episodeId, const ITaskTree& taskTree,
        const PresentPackage& rewardPackage) const = 0;
    // Null when the episode pays nothing.
    virtual std::shared_ptr<const TaskRewards> TryGetRewardsFromEpisode(
        const std::string& episodeId, const ITaskTree& taskTree) const = 0;
};
