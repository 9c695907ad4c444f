// Tables in which icons of items are looked up.
#pragma once
#include "IIconCollection.h"

#include <map>
#include <string>

struct IInventoryService;
class MemberList;

// Takes the icons from the descriptions of the inventory's items.
struct InventoryIconCollection : IIconCollection {
    explicit InventoryIconCollection(const IInventoryService& inventory) : inventory(inventory) {}
    const Picture* FindIcon(std::string_view id) const override;

    const IInventoryService& inventory;
};

// A table of icons from a content file.
struct IconCollection : IIconCollection {
    std::map<std::string, const Picture*, std::less<>> inventoryIcons;  // by key; searched first
    std::map<std::string, const Picture*, std::less<>> stringIdIcons;   // by any other string

    void Members(MemberList& m);
    const Picture* FindIcon(std::string_view id) const override;
};
