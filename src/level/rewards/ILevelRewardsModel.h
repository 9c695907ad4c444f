// The state behind presents from levels: the numbers of wins and losses that decide whether a level
// brings one, and the present that is at stake.
#pragma once
#include "foundation/events/event.h"

#include <memory>

struct GameItemId;
struct RewardPackage;
struct VisualReward;

struct ILevelRewardsModel {
    virtual ~ILevelRewardsModel() = default;
    Event<> Changed;  // one of the counters was set

    // Counted since a present was last chosen.
    virtual int Fails() const = 0;
    virtual void SetFails(int fails) = 0;
    virtual int Wins() const = 0;
    virtual void SetWins(int wins) = 0;
    virtual void Reset() = 0;  // doesn't save
    virtual void Save() = 0;

    // The present of the current attempt, or null. It's lost if the level is lost or the game
    // is closed.
    virtual const std::shared_ptr<const RewardPackage>& PendingReward() const = 0;
    virtual void SetPendingReward(std::shared_ptr<const RewardPackage> reward) = 0;
};

// The present from the last level, until a view shows it.
struct ILastVisualRewardRegistry {
    virtual ~ILastVisualRewardRegistry() = default;
    virtual const std::shared_ptr<VisualReward>& LastGivenReward() const = 0;  // or null
    virtual void SetLastGivenReward(std::shared_ptr<VisualReward> reward) = 0;
    // How much of an item the present contains. Counters leave this out until the present is shown.
    virtual int AmountToShow(const GameItemId& item) const = 0;
};
