// Changes what the screen of a won level is about to show, such as doubled rewards.
#pragma once
#include <vector>

struct LevelCompletedRewardData;

struct IMainRewardsMergedRewardsHandler {
    virtual ~IMainRewardsMergedRewardsHandler() = default;
    virtual void HandleMergedRewards(std::vector<LevelCompletedRewardData>& rewards) = 0;
};
