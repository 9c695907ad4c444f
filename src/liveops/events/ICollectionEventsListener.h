// Counts what was collected in the latest attempt, for all items that events can ask for.
#pragma once
#include "ICollectionEvents.h"

struct ICollectionEventsListener {
    virtual ~ICollectionEventsListener() = default;
    virtual const CollectedItems& Collected() const = 0;
};
