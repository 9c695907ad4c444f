// How many icons fly for an item.
#pragma once
#include "ILayoutGridRewardFlowsFactory.h"
#include "economy/times/IUnlimitedItemsService.h"

struct AmountToSpawnModifierMaxClamp : IAmountToSpawnModifier {
    static constexpr int maxAmount = 5;
    bool CanModifyAmountOf(std::string_view) const override { return true; }
    int ModifyAmountOf(std::string_view, int originalAmount) const override {
        return std::min(originalAmount, maxAmount);
    }
};

// Whether the item's clock runs. Lives have a domain of their own, and the same key.
inline bool IsUnlimited(const IUnlimitedItemsService& unlimitedItems, std::string_view gameItemId) {
    GameItemId id;
    FromText(gameItemId, id);
    return unlimitedItems.Exists(id.item);
}

// Of what is free for a while, whatever its time.
class AmountToSpawnModifierForUnlimitedItems : public IAmountToSpawnModifier {
public:
    explicit AmountToSpawnModifierForUnlimitedItems(const IUnlimitedItemsService& unlimitedItems)
        : unlimitedItems_(unlimitedItems) {}
    bool CanModifyAmountOf(std::string_view gameItemId) const override {
        return IsUnlimited(unlimitedItems_, gameItemId);
    }
    int ModifyAmountOf(std::string_view gameItemId, int originalAmount) const override {
        return CanModifyAmountOf(gameItemId) ? 1 : originalAmount;
    }

private:
    const IUnlimitedItemsService& unlimitedItems_;
};

class AmountToSpawnModifierWithRegistry : public IAmountToSpawnModifier,
                                          public IAmountToSpawnModifierRegistry {
public:
    void Register(const IAmountToSpawnModifier& modifier) override;
    void RegisterDefault(const IAmountToSpawnModifier& modifier) override;
    bool CanModifyAmountOf(std::string_view gameItemId) const override { return Find(gameItemId); }
    int ModifyAmountOf(std::string_view gameItemId, int originalAmount) const override;

private:
    const IAmountToSpawnModifier* Find(std::string_view gameItemId) const;

    std::vector<const IAmountToSpawnModifier*> modifiers_;
    const IAmountToSpawnModifier* default_ = nullptr;
};
