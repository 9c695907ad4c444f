// An inventory for tests without a document. It accepts any item.
#pragma once
#include "economy/items/IInventoryService.h"

#include <map>

struct InventoryInMemory : IInventoryService {
    void Add(const std::string& item, int amount, AnalyticsTag, std::string_view,
             std::string_view) override {
        held[item] += amount;
    }
    void Consume(const std::string& item, int amount, AnalyticsTag) override {
        if (held[item] >= amount) held[item] -= amount;
    }
    int GetAmount(const std::string& item) const override {
        const auto found = held.find(item);
        return found == held.end() ? 0 : found->second;
    }
    void Set(const std::string& item, int amount, AnalyticsTag) override { held[item] = amount; }
    bool DoesItemExist(const std::string&) const override { return true; }
    const InventoryItemMetaData* GetItemMetaData(const std::string&) const override { return {}; }
    std::vector<const InventoryItemMetaData*> GetAllItemsMetaData() const override { return {}; }

    std::map<std::string, int> held;
};
