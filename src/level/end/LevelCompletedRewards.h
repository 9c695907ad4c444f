// The rewards for winning levels, by the kind of level. LevelCompletedRewardsFinder registers them.
#pragma once
#include "ILevelCompletedRewards.h"

// Rewards and multipliers are looked up in the same way, so with the same arguments and an
// unchanged list both come from the same entry.
class LevelCompletedRewards : public ILevelCompletedRewards, public ILevelCompletedRewardsRegistry {
public:
    void RegisterRewards(LevelPlayingContextRewards rewards) override {
        rewards_.push_back(std::move(rewards));
    }

    std::vector<BaseRewardAmount> FindRewards(const LevelPlayingContext& context,
                                              bool acceptsPartialMatches) const override {
        // No match gives an empty list, not an error, so callers can't tell it from an entry that
        // has no rewards.
        const auto* const found = Find(context, acceptsPartialMatches);
        return found ? found->BaseRewards() : std::vector<BaseRewardAmount>();
    }
    std::vector<RewardTypeMultiplier> FindMultipliers(const LevelPlayingContext& context,
                                                      bool acceptsPartialMatches) const override {
        const auto* const found = Find(context, acceptsPartialMatches);
        return found ? found->Multipliers() : std::vector<RewardTypeMultiplier>();
    }

private:
    // A full match wins, wherever it is in the list.
    const LevelPlayingContextRewards* Find(const LevelPlayingContext& context,
                                           bool acceptsPartialMatches) const {
        // If several entries match fully, the one registered first is taken.
        for (const LevelPlayingContextRewards& one : rewards_)
            if (one.Context().GetMatchResult(context) == LevelPlayingContextMatch::Full)
                return &one;
        if (!acceptsPartialMatches) return nullptr;
        return LevelPlayingContextUtility::FindBestPartialResult(context, rewards_);
    }

    // Find returns pointers into this vector. RegisterRewards can move the elements, so such a
    // pointer mustn't be kept after the lookup.
    std::vector<LevelPlayingContextRewards> rewards_;
};
