// Stands in until the inventory is kept from one run to the next.
#pragma once
#include "IInventoryManager.h"

#include <map>

class InventoryInMemory : public IInventoryManager {
public:
    void Add(const std::string& type, int value, std::string_view) override {
        amounts_[type] += value;
    }
    void Consume(const std::string& type, int value, std::string_view) override {
        amounts_[type] -= value;
    }
    int GetAmount(const std::string& type) const override {
        const auto found = amounts_.find(type);
        return found == amounts_.end() ? 0 : found->second;
    }

private:
    std::map<std::string, int> amounts_;
};
