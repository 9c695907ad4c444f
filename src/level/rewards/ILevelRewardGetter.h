// The present that some levels bring in addition to their rewards.
#pragma once
#include <memory>

class LevelPlayingContext;
struct RewardPackage;

struct ILevelRewardGetter {
    virtual ~ILevelRewardGetter() = default;
    // For the current level, or else for the next one. Null if it brings none.
    virtual std::shared_ptr<const RewardPackage> TryFindReward() const = 0;
};

struct ILevelRewardsContextDecisions {
    virtual ~ILevelRewardsContextDecisions() = default;
    virtual bool RewardsAreSupportedForContext(const LevelPlayingContext& context) const = 0;
};
