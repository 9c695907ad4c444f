// What decides whether a level pays a present: how the last ones ended, and the one at stake.
#pragma once
#include "foundation/events/event.h"

#include <memory>

struct GameItemId;
struct RewardPackage;
struct VisualReward;

struct ILevelRewardsModel {
    virtual ~ILevelRewardsModel() = default;
    Event<> Changed;  // of one of the counters

    // Since a present was last chosen.
    virtual int Fails() const = 0;
    virtual void SetFails(int fails) = 0;
    virtual int Wins() const = 0;
    virtual void SetWins(int wins) = 0;
    virtual void Reset() = 0;  // doesn't save
    virtual void Save() = 0;

    // Of the attempt that runs; null without any. It is lost with the level, and with the program.
    virtual const std::shared_ptr<const RewardPackage>& PendingReward() const = 0;
    virtual void SetPendingReward(std::shared_ptr<const RewardPackage> reward) = 0;
};

// What the last level has given, until somebody shows it.
struct ILastVisualRewardRegistry {
    virtual ~ILastVisualRewardRegistry() = default;
    virtual const std::shared_ptr<VisualReward>& LastGivenReward() const = 0;  // or null
    virtual void SetLastGivenReward(std::shared_ptr<VisualReward> reward) = 0;
    // How much of an item it has brought: counters show that last.
    virtual int AmountToShow(const GameItemId& item) const = 0;
};
