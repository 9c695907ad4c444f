// How many copies of each item the player owns. Ids are those of items, without their domain. The
// ids of customizables are also used, to store what the player has seen.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"

struct ICustomizationItemsModel {
    virtual ~ICustomizationItemsModel() = default;

    // The item, its old amount and the new one. Raised even if both are the same.
    Event<const std::string&, int, int> AmountChanged;
    Event<const std::string&> SeenChanged;

    // An item is visible once it has been granted.
    virtual void SetVisible(const std::string& id, bool visible) = 0;
    virtual bool GetVisible(const std::string& id) const = 0;
    virtual void SetAmount(const std::string& id, int amount) = 0;
    // If nothing is stored, the starting amount from the configuration.
    virtual int GetAmount(const std::string& id) const = 0;
    virtual void SetSeen(const OptionalId& id, bool seen) = 0;
    virtual bool GetSeen(const OptionalId& id) const = 0;   // true if nothing is stored
    virtual bool IdExists(const OptionalId& id) const = 0;  // whether anything is stored
    virtual void Clear() = 0;                               // only saved with the next change
};
