#include "CollectionEventsListener.h"

#include "ICollectionEvents.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/session/ILevelSessionEvents.h"
#include "ui/views/stack/IViewStack.h"

CollectionEventsListener::CollectionEventsListener(ICollectionEvents& collectionEvents,
                                                   ILevelSessionEvents& levels,
                                                   const IViewStack& viewStack)
    : collectionEvents_(collectionEvents),
      viewStack_(viewStack),
      progressChanged_(
          collectionEvents.ProgressChanged.Connect([this] { TryStartNextAfterProgress(); })),
      sessionStarted_(levels.SessionStarted.Connect(
          [&collectionEvents](const ILevelSessionData&) { collectionEvents.TryStartNext(); })),
      fiber_(CheckTimeOut()) {}

// An event without steps is complete as soon as it begins. Without isStarting_, several of them
// would start each other.
void CollectionEventsListener::TryStartNextAfterProgress() {
    if (std::exchange(isStarting_, true)) return;
    collectionEvents_.TryStartNext();
    isStarting_ = false;
}

// Waits while other views are open, so that nothing changes behind them.
Routine CollectionEventsListener::CheckTimeOut() {
    for (;;) {
        co_yield FiberHelper::Wait(1);
        if (viewStack_.Count() == 1 && !collectionEvents_.IsAnyRunning())
            collectionEvents_.TryStartNext();
    }
}
