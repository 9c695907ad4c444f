// The player's boosters. Converts unlimited items into time as soon as the player gets them, so the
// inventory only contains them for a moment.
#pragma once
#include "IBoosterModel.h"

struct BoostersMetaData;
struct IBoosterFreeTokens;
struct IUnlimitedItemsService;

class BoosterModel : public IBoosterModel {
public:
    BoosterModel(IInventoryService& inventory, IUnlimitedItemsService& unlimitedItems,
                 IBoosterFreeTokens& freeTokens, const BoostersMetaData& boosters);

    const std::vector<std::unique_ptr<IBoosterDefinition>>& Boosters() const override {
        return boosters_;
    }
    IBoosterDefinition* GetBoosterDefinition(std::string_view boosterTypeId) const override;
    int GetAmountInInventory(const std::string& boosterTypeId) const override {
        return inventory_.GetAmount(boosterTypeId);
    }
    void ConsumeBooster(const std::string& boosterTypeId, int amount,
                        AnalyticsTag analyticsTag) override {
        inventory_.Consume(boosterTypeId, amount, analyticsTag);
    }

private:
    void OnInventoryChanged(const ItemChangeInfo& changeInfo);

    IInventoryService& inventory_;
    IUnlimitedItemsService& unlimitedItems_;
    std::vector<std::unique_ptr<IBoosterDefinition>> boosters_;
    Connection changed_;
};
