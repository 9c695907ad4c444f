// The rewards of a season: which can be claimed, which are locked, and how to claim them.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/events/event.h"

#include <memory>
#include <vector>

struct SeasonPassRewardIdentifier {
    int Stage = 0, Tier = 0;
    // Saves list claimed rewards by this id. In another format, they could be claimed again.
    std::string Id() const { return std::to_string(Stage) + "-" + std::to_string(Tier); }
};

// A copy of a reward's state. It doesn't change later.
struct SeasonPassRewardState {
    SeasonPassRewardIdentifier Identifier;
    bool IsClaimed = false, IsLocked = false;
    std::shared_ptr<const GameItemsPackage> ItemsPackage;

    bool HasRewards() const { return !ItemsPackage->items.empty(); }
    bool CanClaim() const { return !IsClaimed && !IsLocked && HasRewards(); }
};

// All rewards by stage and row, as they were at the last refresh.
struct ISeasonPassRewardModel {
    using States = std::vector<std::vector<SeasonPassRewardState>>;
    virtual ~ISeasonPassRewardModel() = default;
    virtual const States& SeasonPassRewardStates() const = 0;
    virtual void RefreshState() = 0;
    // Null if there is no such reward.
    virtual const SeasonPassRewardState* GetRewardState(
        const SeasonPassRewardIdentifier& rewardIdentifier) const = 0;
    virtual std::vector<SeasonPassRewardState> GetClaimableRewards() const = 0;
};

struct ISeasonPassRewardModelFactory {
    virtual ~ISeasonPassRewardModelFactory() = default;
    virtual std::shared_ptr<ISeasonPassRewardModel> Create() const = 0;
};

struct ISeasonPassRewardsClaimer {
    virtual ~ISeasonPassRewardsClaimer() = default;
    Event<const SeasonPassRewardIdentifier&> RewardClaimed;
    virtual bool HasClaimedReward(const SeasonPassRewardIdentifier& rewardIdentifier) const = 0;
    // Does nothing if the reward is locked, empty or already claimed.
    virtual void ClaimReward(const SeasonPassRewardState& rewardState) = 0;
};

struct ISeasonPassLockedTierStorage {
    virtual ~ISeasonPassLockedTierStorage() = default;
    virtual std::vector<int> LockedTiers() const = 0;
    virtual bool IsTierLocked(int tier) const = 0;
    virtual void UnlockTier(int tier) = 0;
};

// What a season pays at its end in addition to the unclaimed rewards.
struct ISeasonPassExtraRewards {
    virtual ~ISeasonPassExtraRewards() = default;
    virtual std::vector<GameItemAmount> GetExtraRewards() const = 0;
};

struct ISeasonPassExtraRewardsRegistry {
    virtual ~ISeasonPassExtraRewardsRegistry() = default;
    virtual void RegisterExtraRewards(const ISeasonPassExtraRewards& extraRewards) = 0;
};

struct ISeasonPassUnclaimedRewards {
    virtual ~ISeasonPassUnclaimedRewards() = default;
    virtual void UpdateUnclaimedRewards() = 0;  // saves them in UnclaimedRewardsData
    virtual void ClearUnclaimedRewards() = 0;
    virtual std::vector<GameItemAmount> GetUnclaimedRewards() const = 0;
    // Returns a package for each unclaimed reward, and one for the extra rewards.
    virtual std::vector<GameItemsDistributionPackage> GetPrizes() const = 0;
};
