// Read access to items that are unlimited for a while. IUnlimitedItemsService adds time to them.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct IUnlimitedItems {
    virtual ~IUnlimitedItems() = default;
    Event<const std::string&> TimeExpired, UnlimitedItemActivated;  // the item's key

    virtual bool HasUnlimitedTime(const std::string& item) const = 0;
    virtual int GetTimeLeftInSeconds(const std::string& item) const = 0;
};
