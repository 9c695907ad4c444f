// The inventory. All changes to the items in it go through here, except merges with the cloud.
#pragma once
#include "foundation/events/event.h"

#include <optional>
#include <string>
#include <vector>

class MemberList;

// Why an amount changes: a product, a feature or a reason such as "Cutscene". Changes without a
// tag, such as lives that come back, aren't sent to analytics; those with an empty one are.
using AnalyticsTag = std::optional<std::string_view>;

struct ItemChangeInfo {
    std::string item;
    int changeByAmount = 0;  // in InventoryChanged, after Set or a merge: the new amount
    std::optional<std::string> productOrCause;
    std::optional<std::string> purchaseSessionId = {}, transactionId = {};  // only set by Add
};

// What screens show about an item.
struct InventoryItemMetaData {
    std::string id, title, description, iconSpriteName;

    virtual ~InventoryItemMetaData() = default;
    void Members(MemberList& m);
    virtual std::string GetFormattedString(int value) const;  // "x3"
};

// For an item that makes another one free for some time. Its amount is in seconds, and is kept by a
// countdown, not by the inventory.
struct UnlimitedItemMetaData : InventoryItemMetaData {
    std::string correspondingItem;  // "Life"

    void Members(MemberList& m);
    std::string GetFormattedString(int seconds) const override;  // "2h5m"
};

struct IInventoryService {
    virtual ~IInventoryService() = default;

    // A listener may change the inventory again, and later listeners are then notified of that
    // change first. So read the amounts that are held, and never add up changes.
    Event<const ItemChangeInfo&> InventoryChanged;

    // Throws std::invalid_argument if the amount is below 0 or the key has a dot. Does nothing if
    // the item has no description.
    virtual void Add(const std::string& item, int amount, AnalyticsTag analyticsTag,
                     std::string_view purchaseSessionId = "",
                     std::string_view purchaseTransactionId = "") = 0;
    // Does nothing if the player has too few, so check that first.
    virtual void Consume(const std::string& item, int amount, AnalyticsTag analyticsTag) = 0;
    virtual int GetAmount(const std::string& item) const = 0;
    virtual void Set(const std::string& item, int amount, AnalyticsTag analyticsTag) = 0;

    virtual bool DoesItemExist(const std::string& item) const = 0;  // whether it has a description
    virtual const InventoryItemMetaData* GetItemMetaData(const std::string& item) const = 0;
    virtual std::vector<const InventoryItemMetaData*> GetAllItemsMetaData() const = 0;

    // Null if the item has no description, or a description of another type.
    template <class T> const T* GetItemMetaData(const std::string& item) const {
        return dynamic_cast<const T*>(GetItemMetaData(item));
    }
};
