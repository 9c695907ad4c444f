// Countdowns of unlimited lives and boosters. They also run while the game is closed.
#pragma once
#include "economy/items/IInventoryService.h"
#include "foundation/time/date.h"

struct IUnlimitedItemsService {
    virtual ~IUnlimitedItemsService() = default;
    Event<const std::string&> UnlimitedItemAdded;    // its key, such as "UnlimitedLives"
    Event<const std::string&> UnlimitedItemExpired;  // once, never before boot has completed

    // Adds to the time that is left. Throws std::invalid_argument if the time is below 0 or the
    // item has no description.
    virtual void Add(const std::string& item, TimeSpan time, AnalyticsTag analyticsTag = "",
                     std::string_view purchaseSessionId = "",
                     std::string_view purchaseTransactionId = "") = 0;
    virtual bool Exists(const std::string& item) const = 0;
    virtual void Remove(const std::string& item) = 0;  // raises no event
    virtual TimeSpan GetTimeLeft(const std::string& item) const = 0;
};
