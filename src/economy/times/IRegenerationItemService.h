// Items that come back by themselves, one after the other, up to a number. Their time goes on while
// the game is closed.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"

#include <string>

struct IRegenerationItemService {
    virtual ~IRegenerationItemService() = default;
    Event<const std::string&> RegenerationCompleted;  // the key of what has come back

    // What came back while the game was closed is there at once. Throws std::invalid_argument for
    // an item that isn't described or is registered already, and for less than one item or second.
    virtual void Register(const std::string& item, int maxItems, TimeSpan generationTime) = 0;

    // Until the next one is there: 0 when none is on its way.
    virtual TimeSpan GetTimeLeft(const std::string& item) const = 0;

    // These throw std::invalid_argument for an item that isn't registered.
    virtual void SetMaxItems(const std::string& item, int amount) = 0;
    virtual int GetMaxItems(const std::string& item) const = 0;
    // The one that is on its way doesn't take longer either.
    virtual void SetGenerationTime(const std::string& item, TimeSpan generationTime) = 0;
    // The one that is on its way takes so many seconds from now on.
    virtual void OverrideDuration(const std::string& item, int newDuration) = 0;
};
