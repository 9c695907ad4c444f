// The analytics events about collection events.
#pragma once
#include "foundation/events/event.h"

class EventClasses;
struct CollectResult;
struct IAnalytics;
struct ICollectionEvents;

void AddCollectionEventEvents(EventClasses& events);

class CollectionEventsLogger {
public:
    CollectionEventsLogger(IAnalytics& analytics, ICollectionEvents& collectionEvents);

private:
    void OnNewCollectResult(const CollectResult& result) const;

    IAnalytics& analytics_;
    // The handler captures this and uses analytics_, so the logger must stay in place, and
    // analytics_ is declared first.
    const Connection newCollectResult_;
};
