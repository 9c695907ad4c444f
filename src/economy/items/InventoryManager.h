#pragma once
#include "IInventoryManager.h"

class InventoryManager : public IInventoryManager {
public:
    explicit InventoryManager(IInventoryService& inventoryService);

    int Coins() const override;
    int Lives() const override;
    void ConsumeCoins(int value, AnalyticsTag analyticsTag) override;
    void AddCoins(int value, AnalyticsTag analyticsTag);
    void Consume(const std::string& type, int value, AnalyticsTag analyticsTag) override {
        inventoryService_.Consume(type, value, analyticsTag);
    }
    void Add(const std::string& type, int value, AnalyticsTag analyticsTag,
             std::string_view sessionId, std::string_view transactionId) override {
        inventoryService_.Add(type, value, analyticsTag, sessionId, transactionId);
    }
    int GetAmount(const std::string& type) const override {
        return inventoryService_.GetAmount(type);
    }
    const InventoryItemMetaData* GetMetaData(const std::string& type) const override {
        return inventoryService_.GetItemMetaData(type);
    }
    void SetAmount(const std::string& type, int value, AnalyticsTag analytics) override {
        inventoryService_.Set(type, value, analytics);
    }
    std::vector<const InventoryItemMetaData*> GetAllMetaData() const override {
        return inventoryService_.GetAllItemsMetaData();
    }

private:
    IInventoryService& inventoryService_;
    Connection changed_;
};
