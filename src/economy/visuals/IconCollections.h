// Where the icons of items are looked up.
#pragma once
#include "IIconCollection.h"

#include <map>
#include <string>

struct IInventoryService;
class MemberList;

// The descriptions of what the inventory holds name their icons.
struct InventoryIconCollection : IIconCollection {
    explicit InventoryIconCollection(const IInventoryService& inventory) : inventory(inventory) {}
    const Picture* FindIcon(std::string_view id) const override;

    const IInventoryService& inventory;
};

// A table of icons, as documents have it.
struct IconCollection : IIconCollection {
    std::map<std::string, const Picture*, std::less<>> inventoryIcons;  // by keys; they come first
    std::map<std::string, const Picture*, std::less<>> stringIdIcons;   // by any other text

    void Members(MemberList& m);
    const Picture* FindIcon(std::string_view id) const override;
};
