// The only one who changes what the player owns.
#pragma once
#include "foundation/events/event.h"

#include <optional>
#include <string>
#include <vector>

class MemberList;

// Why something changes: a product, a feature or a reason such as "Cutscene". Analytics tells of
// changes with an empty one, but never of those with none: lives that come back.
using AnalyticsTag = std::optional<std::string_view>;

struct ItemChangeInfo {
    std::string item;
    int changeByAmount = 0;  // after Set and after a merge with the cloud: the new amount
    std::optional<std::string> productOrCause;
    std::optional<std::string> purchaseSessionId = {}, transactionId = {};  // of what was added
};

// What screens tell of an item.
struct InventoryItemMetaData {
    std::string id, title, description, iconSpriteName;

    virtual ~InventoryItemMetaData() = default;
    void Members(MemberList& m);
    virtual std::string GetFormattedString(int value) const;  // "x3"
};

// Of an item that makes another one free for some time: its amount is seconds, and only a
// countdown keeps them.
struct UnlimitedItemMetaData : InventoryItemMetaData {
    std::string correspondingItem;  // "Life"

    void Members(MemberList& m);
    std::string GetFormattedString(int seconds) const override;  // "2h5m"
};

struct IInventoryService {
    virtual ~IInventoryService() = default;

    // A listener may change the inventory again, and then those behind it hear of that first. So
    // read what is held, and never add up changes.
    Event<const ItemChangeInfo&> InventoryChanged;

    // Throws std::invalid_argument for an amount below 0 and for a key with a dot. Does nothing for
    // an item that isn't described.
    virtual void Add(const std::string& item, int amount, AnalyticsTag analyticsTag,
                     std::string_view purchaseSessionId = "",
                     std::string_view purchaseTransactionId = "") = 0;
    // Does nothing when there isn't enough: ask first.
    virtual void Consume(const std::string& item, int amount, AnalyticsTag analyticsTag) = 0;
    virtual int GetAmount(const std::string& item) const = 0;
    virtual void Set(const std::string& item, int amount, AnalyticsTag analyticsTag) = 0;

    virtual bool DoesItemExist(const std::string& item) const = 0;  // it is described
    virtual const InventoryItemMetaData* GetItemMetaData(const std::string& item) const = 0;
    virtual std::vector<const InventoryItemMetaData*> GetAllItemsMetaData() const = 0;

    // Null also for an item that is described in another way.
    template <class T> const T* GetItemMetaData(const std::string& item) const {
        return dynamic_cast<const T*>(GetItemMetaData(item));
    }
};
