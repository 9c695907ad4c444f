#include "ICollectionEventRewards.h"
#include "boot/di/Container.h"

void RegisterCollectionEvents(Container& c) {
    c.AddClass<NoCollectionEventRewards>("NoCollectionEventRewards").As<ICollectionEventRewards>();
}
