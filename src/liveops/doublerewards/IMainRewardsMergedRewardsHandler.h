// Can change the rewards that are about to be shown after a level, for example if they were
// doubled.
#pragma once
#include <vector>

struct LevelCompletedRewardData;

struct IMainRewardsMergedRewardsHandler {
    virtual ~IMainRewardsMergedRewardsHandler() = default;
    virtual void HandleMergedRewards(std::vector<LevelCompletedRewardData>& rewards) = 0;
};
