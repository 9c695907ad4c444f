// The presents for completed tasks: the "TaskRewards" section of the configuration.
#pragma once
#include "rewards/core/RewardPackage.h"

#include <memory>

using PresentPackage = std::shared_ptr<const RewardPackage>;

struct ProgressRewards {
    int progressPercentage = 0;  // of the episode's tasks; 0 is never paid
    std::shared_ptr<RewardPackage> rewardPackage;

    void Members(MemberList& m);
};

// The presents of one episode.
struct TaskRewards {
    std::string episodeId;
    std::vector<ProgressRewards> progressRewards;
    // Paid when all tasks in that kind of place are done.
    std::shared_ptr<RewardPackage> interiorRewardPackage, salonRewardPackage, wardrobeRewardPackage;

    void Members(MemberList& m);
    void OnMembersRead();
};

struct TaskRewardsConfig {
    bool allowProgressBasedRewards = false, allowStoryTypeRewards = false;
    bool onlyAllowTheLastReward = false;  // pay only for the kind of place that has the last task
    std::vector<TaskRewards> rewards;
    // For all other episodes. Each completed task moves on to the next entry.
    std::vector<TaskRewards> defaultRewards;

    void Members(MemberList& m);
};
