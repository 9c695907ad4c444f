// Implements ILevelRewardsModifiers.h.
#pragma once
#include "ILevelRewardsModifiers.h"
#include "economy/grants/IGameItemModifier.h"
#include "economy/items/InventoryIdConverter.h"
#include "level/session/LevelPlayingContext.h"

#include <optional>
#include <set>

struct ILevelSessionData;
struct ILevelSessionEvents;

class LevelPlayingContextGetter : public ILevelPlayingContextGetter {
public:
    explicit LevelPlayingContextGetter(ILevelSessionEvents& events);
    const LevelPlayingContext* Context() const override {
        return lastReportedLevelPlayingContext_ ? &*lastReportedLevelPlayingContext_ : nullptr;
    }

private:
    std::optional<LevelPlayingContext> lastReportedLevelPlayingContext_;
    std::vector<Connection> connections_;
};

// ---------------------------------------------------------------- how much
class LevelRewardsModifiersDifficultyMultiplier
    : public ILevelRewardsModifiersDifficultyMultiplierProvider {
public:
    explicit LevelRewardsModifiersDifficultyMultiplier(const ILevelPlayingContextGetter& context)
        : context_(context) {}
    int Multiplier() const override;

private:
    const ILevelPlayingContextGetter& context_;
};

class LevelRewardsModifiersCombinedMultiplierRegistry
    : public ILevelRewardsModifiersCombinedMultiplierRegistry {
public:
    void Register(const ILevelRewardsModifiersCombinedMultiplier& combinedMultiplier) override {
        currentCombinedMultiplier_ = &combinedMultiplier;
    }
    const ILevelRewardsModifiersCombinedMultiplier& Get() const override {
        return *currentCombinedMultiplier_;
    }

private:
    const ILevelRewardsModifiersCombinedMultiplier* currentCombinedMultiplier_ = nullptr;
};

class LevelRewardsModifiersMultiplierForCurrentAttempt
    : public ILevelRewardsModifiersMultiplierForCurrentAttempt {
public:
    explicit LevelRewardsModifiersMultiplierForCurrentAttempt(
        const ILevelRewardsModifiersCombinedMultiplierRegistry& registry)
        : registry_(registry) {}
    int Multiplier() const override { return registry_.Get().MultiplierInCurrentAttempt(); }

private:
    const ILevelRewardsModifiersCombinedMultiplierRegistry& registry_;
};

class LevelRewardsModifiersAmountModifier : public ILevelRewardsModifiersAmountModifier {
public:
    explicit LevelRewardsModifiersAmountModifier(
        const ILevelRewardsModifiersMultiplierProvider& multiplierProvider)
        : multiplierProvider_(multiplierProvider) {}
    int Modify(int originalAmount) const override {
        return originalAmount * multiplierProvider_.Multiplier();
    }

private:
    const ILevelRewardsModifiersMultiplierProvider& multiplierProvider_;
};

// ---------------------------------------------------------------- which items
// Asks the features every time, because their items change.
class LevelRewardsModifiersAffectedItems
    : public ILevelRewardsModifiersAffectedItemsMainProvider,
      public ILevelRewardsModifiersAffectedItemsProviderRegistryWriter,
      public ILevelRewardsModifiersIsItemAffected {
public:
    void Register(const ILevelRewardsModifiersAffectedItemsProvider& provider) override {
        providers_.push_back(&provider);
    }
    std::vector<std::string> AffectedItems() const override;
    bool IsItemAffected(std::string_view itemId) const override;

private:
    std::vector<const ILevelRewardsModifiersAffectedItemsProvider*> providers_;
};

// Multiplies a level's rewards. Only active from FinalResult to RewardsGiven, so a gift, for
// example, keeps its amount. Listeners that grant something in FinalResult must connect after this
// one: see the order in Modules.cpp.
class LevelRewardsModifiersGameItemModifier : public IGameItemModifier {
public:
    LevelRewardsModifiersGameItemModifier(
        ILevelSessionEvents& events, const ILevelRewardsModifiersIsItemAffected& isItemAffected,
        const ILevelRewardsModifiersAmountModifier& amounts);
    bool CanModify(const GameItemId& gameItemId) const override;
    GameItemAmount Modify(const GameItemAmount& gameItemAmount) const override;

private:
    const ILevelRewardsModifiersIsItemAffected& isItemAffected_;
    const ILevelRewardsModifiersAmountModifier& amounts_;
    bool isGrantingLevelRewards_ = false;
    const Connection finalResult_, rewardsGiven_, sessionEnded_;
};

// ---------------------------------------------------------------- what was multiplied
// Cleared when an attempt begins.
class LevelRewardsModifiersAffectedItemsReminder
    : public ILevelRewardsModifiersAffectedItemsReminderWriter {
public:
    explicit LevelRewardsModifiersAffectedItemsReminder(ILevelSessionEvents& events);
    bool IsAffected(std::string_view itemId) const override {
        return affectedItems_.contains(InventoryIdConverter::InventoryToGameItem(itemId));
    }
    void SetAffected(std::string itemId) override {
        affectedItems_.insert(InventoryIdConverter::InventoryToGameItem(itemId));
    }
    void Clear() override { affectedItems_.clear(); }

private:
    std::set<std::string, std::less<>> affectedItems_;
    const Connection attemptStarted_;
};

class LevelRewardsModifiersSystemComposer {
public:
    LevelRewardsModifiersSystemComposer(ILevelSessionEvents& events,
                                        IGameItemModifiersRegistry& gameItemModifiers);

    LevelPlayingContextGetter contextGetter;
    LevelRewardsModifiersDifficultyMultiplier difficultyMultiplier;
    LevelRewardsModifiersCombinedMultiplierRegistry combinedMultiplierRegistry;
    LevelRewardsModifiersMultiplierForCurrentAttempt multiplierForCurrentAttempt;
    LevelRewardsModifiersAffectedItems affectedItems;
    LevelRewardsModifiersAmountModifier amountModifier;
    LevelRewardsModifiersAffectedItemsReminder affectedItemsReminder;

private:
    const LevelRewardsModifiersGameItemModifier gameItemModifier_;
};
