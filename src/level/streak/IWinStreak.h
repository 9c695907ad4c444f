// How many levels the player has won in a row, and what that brings. The streak is a tier, from 0
// up to as many as the configuration has.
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
    virtual bool IsEnabled() const = 0;    // switched on
    virtual bool IsAvailable() const = 0;  // that, and the player has come so far
    virtual int CurrentTier() const = 0;   // as it is stored, also where there is no streak
    virtual int LastTier() const = 0;      // before the latest change of this run
    virtual int MaxTier() const = 0;
    virtual int GetMaxAvailableTier() const = 0;  // one less than that, and never below 0

    // They do nothing where there is no streak.
    virtual void TierIncrement() = 0;
    virtual void SetTier(int tier) = 0;
    virtual void Reset() = 0;

    virtual TierRewards GetTierRewards(int tier) const = 0;  // empty for tiers that there aren't
    TierRewards GetCurrentTierRewards() const { return GetTierRewards(CurrentTier()); }
};

struct IWinStreakAvailability {
    virtual ~IWinStreakAvailability() = default;
    virtual bool IsAvailable() const = 0;  // the player has come so far
    virtual bool WillActivateAtNextLevel() const = 0;
    virtual int GetUnlockLevelHumanReadable() const = 0;
};

// AlreadyProgressed also tells that there is no streak to buy.
enum class WinSreakRefillResult { Succeeded, AlreadyProgressed, LackOfFunds };

struct IWinStreakRefill {
    virtual ~IWinStreakRefill() = default;
    virtual int RefillCost() const = 0;
    virtual std::string RefillCurrency() const = 0;
    virtual WinSreakRefillResult TryRefill() = 0;
};

// For components that show the streak; they get it when they are created.
struct IInjectWinStreak {
    virtual ~IInjectWinStreak() = default;
    virtual void Inject(IWinStreak& winStreak, IWinStreakAvailability& winStreakAvailability) = 0;
};
