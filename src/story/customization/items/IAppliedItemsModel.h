// Which items have been put on which customizables. That uses up a copy for good, but the item can
// always be chosen there again.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct IAppliedItemsModel {
    virtual ~IAppliedItemsModel() = default;
    Event<const std::string&, const std::string&> ItemApplied;  // the customizable and the item

    virtual void Clear() = 0;
    virtual void ApplyItem(const std::string& customizableId, const std::string& itemId) = 0;
    virtual bool IsItemApplied(const std::string& customizableId,
                               const std::string& itemId) const = 0;
    virtual int NumCustomizablesHavingItemApplied(const std::string& itemId) const = 0;

    // True if the player doesn't want to be asked again before a copy is used up.
    virtual bool IgnoreWarning() const = 0;
    virtual void SetIgnoreWarning(bool ignore) = 0;
};

struct IAvailableCustomizationItemModel {
    virtual ~IAvailableCustomizationItemModel() = default;
    // Copies that aren't used yet. Below 0 when more are in use than the player owns.
    virtual int GetNumAvailable(const std::string& id) const = 0;
};
