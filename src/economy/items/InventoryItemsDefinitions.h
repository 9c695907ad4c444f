// Descriptions of all items that the inventory can hold. An item without one is never given.
#pragma once
#include "IInventoryService.h"

struct InventoryItemsDefinitions {
    static constexpr auto path = "InventoryItemsDefinition";

    std::vector<InventoryItemMetaData> items;
    std::vector<UnlimitedItemMetaData> unlimitedItems;

    static const InventoryItemsDefinitions& Shipped();

    void Members(MemberList& m);
    const InventoryItemMetaData* GetItemMetaData(std::string_view item) const;  // or null
    std::vector<const InventoryItemMetaData*> GetAllItemsMetaData() const;
};
