// All customizables of what is loaded right now, and which belong together.
#pragma once
#include "SharedCustomizable.h"
#include "foundation/events/event.h"

#include <string>
#include <vector>

// Ids that belong to an id, in the order in which they came. The same one may stand there twice.
struct ICustomizableIdList {
    virtual ~ICustomizableIdList() = default;
    virtual void Register(const std::string& customizableId, std::string otherCustomizable) = 0;
    virtual void Remove(const std::string& customizableId,
                        const std::string& otherCustomizable) = 0;
    // The living list; none in place of an empty one.
    virtual const std::vector<std::string>* TryGet(const std::string& customizableId) const = 0;
};

struct ICustomizablesRegistry {
    virtual ~ICustomizablesRegistry() = default;

    virtual SharedCustomizable TryGetCustomizableFromId(const std::string& id) const = 0;
    // A later one takes the place of one with the same id, and whoever is
    // there under an id goes with it.
    virtual void RegisterCustomizable(SharedCustomizable customizable) = 0;
    virtual void RemoveCustomizable(const ICustomizable& customizable) = 0;
    virtual std::vector<SharedCustomizable> IterateAllCustomizables() const = 0;  // as they came

    // Variations that suit a customizable best.
    virtual void AddPreferredVariationIds(const std::string& id,
                                          const std::vector<std::string>& variationIds) = 0;
    virtual void RemovePreferredVariationIds(const std::string& id,
                                             const std::vector<std::string>& variationIds) = 0;
    virtual const std::vector<std::string>* TryGetPreferredVariationIds(
        const std::string& id) const = 0;

    virtual ICustomizableIdList& Secondaries() = 0;  // offered with it: hair and its colour
    virtual ICustomizableIdList& Connections() = 0;  // chosen together with it, both ways
    // Raised by whoever has changed connections, when all are there.
    Event<> ConnectionChanged;
    virtual void InvokeConnectionChanged() = 0;
};
