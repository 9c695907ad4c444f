// The small gift that a task brings by itself.
#pragma once
#include "TaskRewardsConfig.h"

struct ITaskTree;
struct StoryTaskData;

struct ITaskProgressionRewards {
    virtual ~ITaskProgressionRewards() = default;
    virtual bool Enabled() const = 0;  // ask before anything is shown or given
    // Always the same for a task, as long as no booster is unlocked. Null when it brings none.
    virtual PresentPackage GetRewardPackageForTask(const StoryTaskData& task,
                                                   const ITaskTree& taskTree) const = 0;
};
