// The number of levels that the player has won in a row, and the rewards for that. Each win raises
// the streak by one tier, from 0 to the number of tiers in the configuration.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct WinStreakItemAmount {
    std::string itemId;  // as in InventoryItem
    int amount = 0;

    void Members(MemberList& m) {
        m("Item", itemId, "An item given in X tier");
        m("Amount", amount, "Amount of ItemId give in X tier.");
    }
};

struct TierRewards {
    std::vector<WinStreakItemAmount> boosters;  // on the board when a level starts

    bool IsEmpty() const { return boosters.empty(); }
    void Members(MemberList& m) { m("Boosters", boosters, "Boosters to add when a level starts."); }
};

struct IWinStreak {
    virtual ~IWinStreak() = default;
    virtual bool IsEnabled() const = 0;    // in the configuration
    virtual bool IsAvailable() const = 0;  // enabled, and the player has got far enough
    virtual int CurrentTier() const = 0;   // as stored, even if the streak isn't available
    virtual int LastTier() const = 0;      // before the latest change in this run of the game, or 0
    virtual int MaxTier() const = 0;
    // The tier that players can buy back: one below the highest, but never below 0.
    virtual int GetMaxAvailableTier() const = 0;

    // These do nothing if the streak isn't available.
    virtual void TierIncrement() = 0;
    virtual void SetTier(int tier) = 0;
    virtual void Reset() = 0;

    virtual TierRewards GetTierRewards(int tier) const = 0;  // empty if there's no such tier
    TierRewards GetCurrentTierRewards() const { return GetTierRewards(CurrentTier()); }
};

struct IWinStreakAvailability {
    virtual ~IWinStreakAvailability() = default;
    virtual bool IsAvailable() const = 0;  // the player has got far enough
    virtual bool WillActivateAtNextLevel() const = 0;
    virtual int GetUnlockLevelHumanReadable() const = 0;
};

// AlreadyProgressed can also mean that there is no streak to buy back.
enum class WinSreakRefillResult { Succeeded, AlreadyProgressed, LackOfFunds };

struct IWinStreakRefill {
    virtual ~IWinStreakRefill() = default;
    virtual int RefillCost() const = 0;
    virtual std::string RefillCurrency() const = 0;
    virtual WinSreakRefillResult TryRefill() = 0;
};

// Components that implement this get the streak when they're created.
struct IInjectWinStreak {
    virtual ~IInjectWinStreak() = default;
    virtual void Inject(IWinStreak& winStreak, IWinStreakAvailability& winStreakAvailability) = 0;
};
