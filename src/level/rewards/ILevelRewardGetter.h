// The present that some levels pay besides their rewards.
#pragma once
#include <memory>

class LevelPlayingContext;
struct RewardPackage;

struct ILevelRewardGetter {
    virtual ~ILevelRewardGetter() = default;
    // Of the running level, or else of the next one. Null when it pays none.
    virtual std::shared_ptr<const RewardPackage> TryFindReward() const = 0;
};

struct ILevelRewardsContextDecisions {
    virtual ~ILevelRewardsContextDecisions() = default;
    virtual bool RewardsAreSupportedForContext(const LevelPlayingContext& context) const = 0;
};
