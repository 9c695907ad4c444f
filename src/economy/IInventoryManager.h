// How much the player has of each item.
#pragma once
#include <string>
#include <string_view>

struct IInventoryManager {
    virtual ~IInventoryManager() = default;
    virtual void Add(const std::string& type, int value, std::string_view analyticsTag) = 0;
    virtual void Consume(const std::string& type, int value, std::string_view analyticsTag) = 0;
    virtual int GetAmount(const std::string& type) const = 0;
};
