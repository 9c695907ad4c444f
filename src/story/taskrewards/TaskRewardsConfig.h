// The presents that an episode pays on its way: the section "TaskRewards" of the configuration.
#pragma once
#include "rewards/core/RewardPackage.h"

#include <memory>

using PresentPackage = std::shared_ptr<const RewardPackage>;

struct ProgressRewards {
    int progressPercentage = 0;  // of the episode's tasks; 0 is never paid
    std::shared_ptr<RewardPackage> rewardPackage;

    void Members(MemberList& m);
};

// What one episode pays.
struct TaskRewards {
    std::string episodeId;
    std::vector<ProgressRewards> progressRewards;
    // For all tasks of that kind of place.
    std::shared_ptr<RewardPackage> interiorRewardPackage, salonRewardPackage, wardrobeRewardPackage;

    void Members(MemberList& m);
    void OnMembersRead();
};

struct TaskRewardsConfig {
    bool allowProgressBasedRewards = false, allowStoryTypeRewards = false;
    bool onlyAllowTheLastReward = false;  // of the kinds of places, that of the last task
    std::vector<TaskRewards> rewards;
    std::vector<TaskRewards> defaultRewards;  // for all other episodes, in turn

    void Members(MemberList& m);
};
