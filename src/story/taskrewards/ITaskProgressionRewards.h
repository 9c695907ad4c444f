// The gift that comes with a single task.
#pragma once
#include "TaskRewardsConfig.h"

struct ITaskTree;
struct StoryTaskData;

struct ITaskProgressionRewards {
    virtual ~ITaskProgressionRewards() = default;
    virtual bool Enabled() const = 0;  // callers check this before they show or give anything
    // Null if the task has no gift. The gift stays the same until the player unlocks another
    // booster or the configuration changes.
    virtual PresentPackage GetRewardPackageForTask(const StoryTaskData& task,
                                                   const ITaskTree& taskTree) const = 0;
};
