// Rewards for the tiers of a run. Completing a tier earns its reward, which can be claimed once.
#pragma once
#include "GameItemId.h"

struct ITierRewards {
    virtual ~ITierRewards() = default;
    virtual int TierCount() const = 0;
    virtual bool HasRewardsForTier(int tierIndex) const = 0;  // earned but not claimed yet
    virtual GameItemsPackage GetRewardsForTier(int tierIndex) const = 0;

    // These only mark rewards as claimed. The caller must grant the items in the same frame.
    virtual void ClaimRewardsForTier(int tierIndex) = 0;
    void ClaimAll() {
        for (const int tier : UnclaimedTiers()) ClaimRewardsForTier(tier);
    }

    bool HasUnclaimed() const { return GetUnclaimedCount() > 0; }
    int GetUnclaimedCount() const { return int(UnclaimedTiers().size()); }
    GameItemsPackage GetUnclaimed() const {
        GameItemsPackage all;
        for (const int tier : UnclaimedTiers())
            for (const GameItemAmount& item : GetRewardsForTier(tier).items)
                all.items.push_back(item);
        return all;
    }

private:
    std::vector<int> UnclaimedTiers() const {
        std::vector<int> unclaimed;
        for (int tier = 0; tier < TierCount(); ++tier)
            if (HasRewardsForTier(tier)) unclaimed.push_back(tier);
        return unclaimed;
    }
};
