// Items that come back by themselves, one after another, up to a maximum. Their time also passes
// while the game is closed.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"

#include <string>

struct IRegenerationItemService {
    virtual ~IRegenerationItemService() = default;
    Event<const std::string&> RegenerationCompleted;  // the item's key

    // Adds the items that came back while the game was closed. Throws std::invalid_argument if the
    // item has no description or is already registered, or if maxItems or the time in seconds is
    // below 1.
    virtual void Register(const std::string& item, int maxItems, TimeSpan generationTime) = 0;

    // The time until the next item arrives, or 0 if none is on its way.
    virtual TimeSpan GetTimeLeft(const std::string& item) const = 0;

    // These throw std::invalid_argument for an item that isn't registered.
    virtual void SetMaxItems(const std::string& item, int amount) = 0;
    virtual int GetMaxItems(const std::string& item) const = 0;
    // If the next item would take longer than this, it now takes exactly this long.
    virtual void SetGenerationTime(const std::string& item, TimeSpan generationTime) = 0;
    // If an item is on its way, it arrives in this many seconds from now.
    virtual void OverrideDuration(const std::string& item, int newDuration) = 0;
};
