// Multiplies what features let players collect in levels: hard levels pay more of it, and double
// rewards twice as much. A feature names its items; all else comes by itself, with each grant from
// FinalResult on until the level has paid.
#pragma once
#include "foundation/events/event.h"

#include <string>
#include <vector>

class LevelPlayingContext;

// ---------------------------------------------------------------- which items
struct ILevelRewardsModifiersAffectedItemsProvider {
    virtual ~ILevelRewardsModifiersAffectedItemsProvider() = default;
    virtual std::vector<std::string> AffectedItems() const = 0;  // right now: "SeasonPass2.Points"
};

// Of all features together.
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

// The difficulty's multiplier and that of double rewards together. The latter's feature brings it.
struct ILevelRewardsModifiersCombinedMultiplier {
    virtual ~ILevelRewardsModifiersCombinedMultiplier() = default;
    virtual int MultiplierRightNow() const = 0;
    virtual int MultiplierInCurrentSession() const = 0;  // as it stood when that began
    virtual int MultiplierInCurrentAttempt() const = 0;
};

struct ILevelRewardsModifiersCombinedMultiplierRegistry {
    virtual ~ILevelRewardsModifiersCombinedMultiplierRegistry() = default;
    virtual void Register(const ILevelRewardsModifiersCombinedMultiplier& combinedMultiplier) = 0;
    // The latest. There is one from the moment on when all modules are built.
    virtual const ILevelRewardsModifiersCombinedMultiplier& Get() const = 0;
};

// ---------------------------------------------------------------- what was multiplied
// Since the attempt began, for the screens after it.
struct ILevelRewardsModifiersAffectedItemsReminder {
    virtual ~ILevelRewardsModifiersAffectedItemsReminder() = default;
    virtual bool IsAffected(std::string_view itemId) const = 0;  // its key does as well
};

struct ILevelRewardsModifiersAffectedItemsReminderWriter
    : ILevelRewardsModifiersAffectedItemsReminder {
    virtual void SetAffected(std::string itemId) = 0;
    virtual void Clear() = 0;
};

// The kind of the latest level, as its session tells it.
struct ILevelPlayingContextGetter {
    virtual ~ILevelPlayingContextGetter() = default;
    Event<const LevelPlayingContext&> LevelPlayingContextUpdated;
    virtual const LevelPlayingContext* Context() const = 0;  // null before the first one
};
