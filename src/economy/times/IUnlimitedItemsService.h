// What is free for a while: the time that is left of unlimited lives and boosters. It goes on while
// the game is closed.
#pragma once
#include "economy/items/IInventoryService.h"
#include "foundation/time/date.h"

struct IUnlimitedItemsService {
    virtual ~IUnlimitedItemsService() = default;
    Event<const std::string&> UnlimitedItemAdded;    // its key, such as "UnlimitedLives"
    Event<const std::string&> UnlimitedItemExpired;  // once, never before boot has completed

    // Comes on top of what is left. Throws std::invalid_argument for a time below 0 and for an item
    // that isn't described.
    virtual void Add(const std::string& item, TimeSpan time, AnalyticsTag analyticsTag = "",
                     std::string_view purchaseSessionId = "",
                     std::string_view purchaseTransactionId = "") = 0;
    virtual bool Exists(const std::string& item) const = 0;
    virtual void Remove(const std::string& item) = 0;  // nobody hears of it
    virtual TimeSpan GetTimeLeft(const std::string& item) const = 0;
};
