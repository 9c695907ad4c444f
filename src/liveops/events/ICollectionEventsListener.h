// What the board of the latest attempt has collected so far, of every kind that events can ask for.
#pragma once
#include "ICollectionEvents.h"

struct ICollectionEventsListener {
    virtual ~ICollectionEventsListener() = default;
    virtual const CollectedItems& Collected() const = 0;
};
