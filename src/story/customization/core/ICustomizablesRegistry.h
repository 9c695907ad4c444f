// All customizables that are loaded right now, and which of them belong together.
#pragma once
#include "SharedCustomizable.h"
#include "foundation/events/event.h"

#include <string>
#include <vector>

// Ids that belong to another id, in the order of registration. May contain duplicates.
struct ICustomizableIdList {
    virtual ~ICustomizableIdList() = default;
    virtual void Register(const std::string& customizableId, std::string otherCustomizable) = 0;
    virtual void Remove(const std::string& customizableId,
                        const std::string& otherCustomizable) = 0;
    // The list itself, not a copy. Null instead of an empty list.
    virtual const std::vector<std::string>* TryGet(const std::string& customizableId) const = 0;
};

struct ICustomizablesRegistry {
    virtual ~ICustomizablesRegistry() = default;

    virtual SharedCustomizable TryGetCustomizableFromId(const std::string& id) const = 0;
    // Replaces a customizable with the same id.
    virtual void RegisterCustomizable(SharedCustomizable customizable) = 0;
    // Removes whatever is registered under this customizable's id, even if that's another object.
    virtual void RemoveCustomizable(const ICustomizable& customizable) = 0;
    virtual std::vector<SharedCustomizable> IterateAllCustomizables() const = 0;  // oldest first

    // The variations that suit a customizable best.
    virtual void AddPreferredVariationIds(const std::string& id,
                                          const std::vector<std::string>& variationIds) = 0;
    virtual void RemovePreferredVariationIds(const std::string& id,
                                             const std::vector<std::string>& variationIds) = 0;
    virtual const std::vector<std::string>* TryGetPreferredVariationIds(
        const std::string& id) const = 0;

    virtual ICustomizableIdList& Secondaries() = 0;  // offered with it, as hair colour is with hair
    virtual ICustomizableIdList& Connections() = 0;  // things and their parts; links go both ways
    // Isn't raised automatically: after changing connections, call InvokeConnectionChanged once.
    Event<> ConnectionChanged;
    virtual void InvokeConnectionChanged() = 0;
};
