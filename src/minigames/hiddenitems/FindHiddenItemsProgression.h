// The player's progress in the attic, and the rewards for it.
#pragma once
#include "FindHiddenItemsGameboard.h"

struct IInventoryService;

class FindHiddenItemsProgression : public IFindHiddenItemsProgression {
public:
    FindHiddenItemsProgression(IHiddenItemsEvents& events,
                               const IFindHiddenItemsActivator& activator,
                               FindHiddenItemsPersistedState& state,
                               const FindHiddenItemsGameboardFactory& gameboards,
                               IFindHiddenItemsContent& content,
                               const IInventoryService& inventory);

    int CurrentTierIndex() const override;
    float CurrentProgression() const override;
    // Also true without any tiers, as 0 >= 0, so callers need no separate check for a missing run.
    bool IsMaximumTierReached() const override { return CurrentTierIndex() >= TierCount(); }
    // True if the content is there, a tier is left, and the brooms cover the heaps remaining on
    // its board.
    bool CanClearCurrentTier() const override;

    // Limits the index to the range from 0 to the number of tiers and drops the current board. It
    // raises no ProgressionChanged event.
    void SetCurrentTierIndex(int index);  // for commands; closes the chests from this tier on

private:
    // Read from the run's settings at each call, because the run may be replaced or end.
    int TierCount() const { return int(state_.RewardTiers().size()); }

    FindHiddenItemsPersistedState& state_;
    const FindHiddenItemsGameboardFactory& gameboards_;
    IFindHiddenItemsContent& content_;
    const IInventoryService& inventory_;
    // Declared last, because its handler uses the members above.
    const Connection cleared_;
};

class FindHiddenItemsRewards : public IFindHiddenItemsRewards {
public:
    FindHiddenItemsRewards(FindHiddenItemsPersistedState& state, const IHiddenItemsEvents& events)
        : state_(state), events_(events) {}

    int TierCount() const override { return int(state_.RewardTiers().size()); }
    // True if the tier is finished and its chest hasn't been claimed.
    bool HasRewardsForTier(int tierIndex) const override;
    GameItemsPackage GetRewardsForTier(int tierIndex) const override;
    // Does nothing for a locked, claimed or unknown tier. It only records the claim and raises
    // RewardCollected; the items themselves aren't granted here.
    void ClaimRewardsForTier(int tierIndex) override;

private:
    FindHiddenItemsPersistedState& state_;
    const IHiddenItemsEvents& events_;
};

// A chest and its state, for the view.
struct FindHiddenItemsReward {
    // A chest is Locked until the tier index passes its tier, then Claimable until the claim is
    // saved in the run.
    enum class ClaimState { Locked, Claimable, Claimed };

    GameItemsPackage Items;
    ClaimState Availability = ClaimState::Locked;
    // Counts from 0, as ClaimRewardsForTier expects.
    int TierIndex = 0;
};
// One entry for each tier, in order. It's a snapshot, so list again after a claim or a new tier.
std::vector<FindHiddenItemsReward> ListRewards(const IFindHiddenItemsRewards& rewards,
                                               const IFindHiddenItemsProgression& progression);
