// How much the player owns of what can be put on people and things. An item is known by its own id,
// without the domain; what it is put on has marks here too, for what the player has seen.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"

struct ICustomizationItemsModel {
    virtual ~ICustomizationItemsModel() = default;

    // The item, the amount before and the one now. Also when both are the same.
    Event<const std::string&, int, int> AmountChanged;
    Event<const std::string&> SeenChanged;

    virtual void SetVisible(const std::string& id, bool visible) = 0;  // it has been granted
    virtual bool GetVisible(const std::string& id) const = 0;
    virtual void SetAmount(const std::string& id, int amount) = 0;
    // What nobody has touched is there as often as the configuration says.
    virtual int GetAmount(const std::string& id) const = 0;
    virtual void SetSeen(const OptionalId& id, bool seen) = 0;
    virtual bool GetSeen(const OptionalId& id) const = 0;   // true for what nobody has touched
    virtual bool IdExists(const OptionalId& id) const = 0;  // somebody has touched it
    virtual void Clear() = 0;                               // saved with the next change
};
