// Can change the rewards that a won level is about to show, for example if they were doubled.
#pragma once
#include <vector>

struct LevelCompletedRewardData;

struct IMainRewardsMergedRewardsHandler {
    virtual ~IMainRewardsMergedRewardsHandler() = default;
    virtual void HandleMergedRewards(std::vector<LevelCompletedRewardData>& rewards) = 0;
};
