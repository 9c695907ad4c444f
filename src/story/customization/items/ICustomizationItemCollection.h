// Everything that the player can own to put on people and things, of all kinds.
#pragma once
#include "economy/grants/GameItemId.h"

#include <vector>

struct CustomizationItem;

// One for each domain, such as "Fabrics".
struct ICustomizationItemProvider {
    virtual ~ICustomizationItemProvider() = default;
    virtual const std::string& Domain() const = 0;
    virtual const CustomizationItem* GetCustomizationItem(const std::string& id) const = 0;
    virtual std::vector<const CustomizationItem*> GetAllCustomizationItems() const = 0;
};

struct ICustomizationItemCollection {
    virtual ~ICustomizationItemCollection() = default;
    // The caller keeps it. Two for one domain are an error.
    virtual void RegisterProvider(const ICustomizationItemProvider& provider) = 0;
    virtual const CustomizationItem* GetItem(const GameItemId& gameItemId) const = 0;
    virtual std::vector<const CustomizationItem*> GetAllItems() const = 0;
    // An empty one when nobody has it; of two domains, the one that came first.
    virtual GameItemId FindItem(const std::string& id) const = 0;
};
