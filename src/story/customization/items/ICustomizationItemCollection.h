// All items that the player can own and put on people and things.
#pragma once
#include "economy/grants/GameItemId.h"

#include <vector>

struct CustomizationItem;

// The items of one domain, such as "Fabrics".
struct ICustomizationItemProvider {
    virtual ~ICustomizationItemProvider() = default;
    virtual const std::string& Domain() const = 0;
    virtual const CustomizationItem* GetCustomizationItem(const std::string& id) const = 0;
    virtual std::vector<const CustomizationItem*> GetAllCustomizationItems() const = 0;
};

struct ICustomizationItemCollection {
    virtual ~ICustomizationItemCollection() = default;
    // The caller keeps ownership. Throws if there is a provider for the domain already.
    virtual void RegisterProvider(const ICustomizationItemProvider& provider) = 0;
    virtual const CustomizationItem* GetItem(const GameItemId& gameItemId) const = 0;
    virtual std::vector<const CustomizationItem*> GetAllItems() const = 0;
    // Empty if there is no such item. If two domains have this id, the one registered first wins.
    virtual GameItemId FindItem(const std::string& id) const = 0;
};
