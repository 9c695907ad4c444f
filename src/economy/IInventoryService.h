// The only one who changes what the player owns.
#pragma once
#include "foundation/events/event.h"

#include <string>
#include <vector>

struct ItemChangeInfo {
    std::string item;
    int changeByAmount = 0;      // after Set and after a merge with the cloud: the new amount
    std::string productOrCause;  // a product, a feature or a reason such as "Cutscene"
    std::string purchaseSessionId = "", transactionId = "";
};

// What screens tell of an item.
struct InventoryItemMetaData {
    std::string id, title, description, iconSpriteName;

    virtual ~InventoryItemMetaData() = default;
    virtual std::string GetFormattedString(int value) const;  // "x3"
};

struct IInventoryService {
    virtual ~IInventoryService() = default;
    Event<const ItemChangeInfo&> InventoryChanged;

    // Throws std::invalid_argument for an amount below 0 and for a key with a dot.
    virtual void Add(const std::string& item, int amount, std::string_view analyticsTag,
                     std::string_view purchaseSessionId = "",
                     std::string_view purchaseTransactionId = "") = 0;
    // Does nothing when there isn't enough: ask first.
    virtual void Consume(const std::string& item, int amount, std::string_view analyticsTag) = 0;
    virtual int GetAmount(const std::string& item) const = 0;
    virtual void Set(const std::string& item, int amount, std::string_view analyticsTag) = 0;

    virtual bool DoesItemExist(const std::string& item) const = 0;
    virtual const InventoryItemMetaData* GetItemMetaData(const std::string& item) const = 0;
    virtual std::vector<const InventoryItemMetaData*> GetAllItemsMetaData() const = 0;
};
