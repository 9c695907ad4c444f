// Starts the next event when the current one is over, or all its steps are filled.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

struct ICollectionEvents;
struct ILevelSessionEvents;
struct IViewStack;

class CollectionEventsListener {
public:
    CollectionEventsListener(ICollectionEvents& collectionEvents, ILevelSessionEvents& levels,
                             const IViewStack& viewStack);

private:
    void TryStartNextAfterProgress();
    Routine CheckTimeOut();

    ICollectionEvents& collectionEvents_;
    const IViewStack& viewStack_;
    bool isStarting_ = false;
    const Connection progressChanged_, sessionStarted_;
    Fiber fiber_;
};
