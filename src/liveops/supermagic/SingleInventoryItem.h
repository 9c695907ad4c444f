// An item that the player has once, or not at all.
#pragma once
#include "economy/items/IInventoryService.h"

struct ISingleInventoryItem {
    virtual ~ISingleInventoryItem() = default;
    virtual bool IsPresent() const = 0;
    virtual void Put() = 0;
    virtual void Remove() = 0;
};

class SingleInventoryItem : public ISingleInventoryItem {
public:
    SingleInventoryItem(IInventoryService& inventory, std::string item, std::string analyticsTag)
        : inventory_(inventory), item_(std::move(item)), analyticsTag_(std::move(analyticsTag)) {}

    bool IsPresent() const override { return inventory_.GetAmount(item_) > 0; }
    void Put() override {
        if (!IsPresent()) inventory_.Add(item_, 1, analyticsTag_);
    }
    void Remove() override {
        if (IsPresent()) inventory_.Consume(item_, inventory_.GetAmount(item_), analyticsTag_);
    }

private:
    IInventoryService& inventory_;
    const std::string item_, analyticsTag_;
};
