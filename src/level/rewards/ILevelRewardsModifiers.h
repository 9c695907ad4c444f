// Multiplies the items that players collect in levels for a feature: hard levels bring more of
// them, and while double rewards are active, all levels bring twice as much. The feature only names
// its items. They're then multiplied in each grant from FinalResult until the level has paid.
#pragma once
#include "foundation/events/event.h"

#include <string>
#include <vector>

class LevelPlayingContext;

// ---------------------------------------------------------------- which items
struct ILevelRewardsModifiersAffectedItemsProvider {
    virtual ~ILevelRewardsModifiersAffectedItemsProvider() = default;
    virtual std::vector<std::string> AffectedItems() const = 0;  // for example "SeasonPass2.Points"
};

// The items of all features.
struct ILevelRewardsModifiersAffectedItemsMainProvider
    : ILevelRewardsModifiersAffectedItemsProvider {};

struct ILevelRewardsModifiersAffectedItemsProviderRegistryWriter {
    virtual ~ILevelRewardsModifiersAffectedItemsProviderRegistryWriter() = default;
    virtual void Register(const ILevelRewardsModifiersAffectedItemsProvider& provider) = 0;
};

struct ILevelRewardsModifiersIsItemAffected {
    virtual ~ILevelRewardsModifiersIsItemAffected() = default;
    virtual bool IsItemAffected(std::string_view itemId) const = 0;
};

// ---------------------------------------------------------------- how much
struct ILevelRewardsModifiersMultiplierProvider {
    virtual ~ILevelRewardsModifiersMultiplierProvider() = default;
    virtual int Multiplier() const = 0;  // 1 before the first level
};
struct ILevelRewardsModifiersDifficultyMultiplierProvider
    : ILevelRewardsModifiersMultiplierProvider {};
struct ILevelRewardsModifiersMultiplierForCurrentAttempt
    : ILevelRewardsModifiersMultiplierProvider {};

struct ILevelRewardsModifiersAmountModifier {
    virtual ~ILevelRewardsModifiersAmountModifier() = default;
    virtual int Modify(int originalAmount) const = 0;
};

// The difficulty's multiplier combined with that of double rewards. The feature for double rewards
// registers it.
struct ILevelRewardsModifiersCombinedMultiplier {
    virtual ~ILevelRewardsModifiersCombinedMultiplier() = default;
    virtual int MultiplierRightNow() const = 0;
    virtual int MultiplierInCurrentSession() const = 0;  // as it was at the session's start
    virtual int MultiplierInCurrentAttempt() const = 0;
};

struct ILevelRewardsModifiersCombinedMultiplierRegistry {
    virtual ~ILevelRewardsModifiersCombinedMultiplierRegistry() = default;
    virtual void Register(const ILevelRewardsModifiersCombinedMultiplier& combinedMultiplier) = 0;
    // Returns the latest one. There is none until all features have been created.
    virtual const ILevelRewardsModifiersCombinedMultiplier& Get() const = 0;
};

// ---------------------------------------------------------------- what was multiplied
// The items that were multiplied since the attempt began, for the views after it.
struct ILevelRewardsModifiersAffectedItemsReminder {
    virtual ~ILevelRewardsModifiersAffectedItemsReminder() = default;
    virtual bool IsAffected(std::string_view itemId) const = 0;  // also accepts the item's key
};

struct ILevelRewardsModifiersAffectedItemsReminderWriter
    : ILevelRewardsModifiersAffectedItemsReminder {
    virtual void SetAffected(std::string itemId) = 0;
    virtual void Clear() = 0;
};

// The kind of the latest level. Updated by the events of its session.
struct ILevelPlayingContextGetter {
    virtual ~ILevelPlayingContextGetter() = default;
    Event<const LevelPlayingContext&> LevelPlayingContextUpdated;
    virtual const LevelPlayingContext* Context() const = 0;  // null before the first one
};
