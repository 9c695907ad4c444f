#include "ICollectionEvents.h"
#include "boot/di/Container.h"

void RegisterCollectionEvents(Container& c) {
    c.AddClass<NoCollectionEvents>("NoCollectionEvents")
        .As<ICollectionEvents, ICollectionEventsListener>();
}
