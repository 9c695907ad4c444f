// Limits how many icons fly for an item.
#pragma once
#include "ILayoutGridRewardFlowsFactory.h"
#include "economy/times/IUnlimitedItemsService.h"

// Caps the icons at maxAmount: 12 become 5, while 3 stay 3. It accepts every item, so in the
// registry it hides all modifiers registered after it and fits best as the default.
struct AmountToSpawnModifierMaxClamp : IAmountToSpawnModifier {
    static constexpr int maxAmount = 5;
    bool CanModifyAmountOf(std::string_view) const override { return true; }
    int ModifyAmountOf(std::string_view, int originalAmount) const override {
        return std::min(originalAmount, maxAmount);
    }
};

// True while the item's countdown runs. Ignores the domain, because unlimited lives exist in two
// domains.
inline bool IsUnlimited(const IUnlimitedItemsService& unlimitedItems, std::string_view gameItemId) {
    // Only the item part of the parsed id is passed on.
    GameItemId id;
    FromText(gameItemId, id);
    return unlimitedItems.Exists(id.item);
}

// A single icon for unlimited items, whatever their time.
class AmountToSpawnModifierForUnlimitedItems : public IAmountToSpawnModifier {
public:
    explicit AmountToSpawnModifierForUnlimitedItems(const IUnlimitedItemsService& unlimitedItems)
        : unlimitedItems_(unlimitedItems) {}
    bool CanModifyAmountOf(std::string_view gameItemId) const override {
        return IsUnlimited(unlimitedItems_, gameItemId);
    }
    int ModifyAmountOf(std::string_view gameItemId, int originalAmount) const override {
        // Asks again whether the countdown runs, so a direct call for an ordinary item returns its
        // amount unchanged.
        return CanModifyAmountOf(gameItemId) ? 1 : originalAmount;
    }

private:
    const IUnlimitedItemsService& unlimitedItems_;
};

// Combines several modifiers behind the interface of a single one, so callers needn't know which
// rule applies. It stores only pointers, so the registered modifiers have to outlive it.
class AmountToSpawnModifierWithRegistry : public IAmountToSpawnModifier,
                                          public IAmountToSpawnModifierRegistry {
public:
    void Register(const IAmountToSpawnModifier& modifier) override;
    void RegisterDefault(const IAmountToSpawnModifier& modifier) override;
    // True for every item as soon as a default is registered, even if that default would decline
    // the item.
    bool CanModifyAmountOf(std::string_view gameItemId) const override { return Find(gameItemId); }
    int ModifyAmountOf(std::string_view gameItemId, int originalAmount) const override;

private:
    const IAmountToSpawnModifier* Find(std::string_view gameItemId) const;

    std::vector<const IAmountToSpawnModifier*> modifiers_;
    const IAmountToSpawnModifier* default_ = nullptr;
};
