// The rewards for winning a level, which depend on the kind of level.
#pragma once
#include "foundation/records/members.h"
#include "level/session/LevelPlayingContext.h"

// A number of pieces of one item, with zero as the lower bound.
struct BaseRewardAmount {
    std::string item;
    int amount = 0;

    void Members(MemberList& m) {
        m("item", item);
        m("amount", amount, AtLeast(0));
    }
};

// A factor for the amount of one item. The default of 1 leaves an amount as it is, and 0 cancels
// it.
struct RewardTypeMultiplier {
    std::string item;
    float multiplier = 1;

    void Members(MemberList& m) {
        m("item", item);
        m("multiplier", multiplier, AtLeast(0));
    }
};

// Ties rewards and multipliers to the context they are meant for. It owns all three, and its
// methods give only read access.
class LevelPlayingContextRewards {
public:
    LevelPlayingContextRewards(LevelPlayingContext context,
                               std::vector<BaseRewardAmount> baseRewards,
                               std::vector<RewardTypeMultiplier> multipliers)
        : context_(std::move(context)),
          baseRewards_(std::move(baseRewards)),
          multipliers_(std::move(multipliers)) {}

    // The getters return references into this object, so copy the result if it must last longer.
    const LevelPlayingContext& Context() const { return context_; }
    const std::vector<BaseRewardAmount>& BaseRewards() const { return baseRewards_; }
    const std::vector<RewardTypeMultiplier>& Multipliers() const { return multipliers_; }

private:
    LevelPlayingContext context_;
    std::vector<BaseRewardAmount> baseRewards_;
    std::vector<RewardTypeMultiplier> multipliers_;
};

// Both results are empty if no entry matches.
struct ILevelCompletedRewards {
    virtual ~ILevelCompletedRewards() = default;
    // The result is a separate vector, so callers can change amounts in it without touching the
    // registered rewards.
    virtual std::vector<BaseRewardAmount> FindRewards(const LevelPlayingContext& context,
                                                      bool acceptsPartialMatches) const = 0;
    virtual std::vector<RewardTypeMultiplier> FindMultipliers(const LevelPlayingContext& context,
                                                              bool acceptsPartialMatches) const = 0;
};

// Kept apart from the lookup, so that code which only reads rewards can't add any.
struct ILevelCompletedRewardsRegistry {
    virtual ~ILevelCompletedRewardsRegistry() = default;
    // Taken by value, so a caller can move a finished object in.
    virtual void RegisterRewards(LevelPlayingContextRewards rewards) = 0;
};
