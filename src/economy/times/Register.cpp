#include "RegeneratingItemService.h"
#include "UnlimitedItems.h"
#include "UnlimitedItemsService.h"
#include "boot/di/Container.h"

void RegisterItemTimes(Container& c) {
    c.AddClass<UnlimitedItemsService, IInventoryService, ITimeTracker, InventoryAnalyticsReporter>(
         "UnlimitedItemsService")
        .As<IUnlimitedItemsService>();
    c.AddClass<UnlimitedItems, IUnlimitedItemsService>("UnlimitedItems").As<IUnlimitedItems>();
    c.AddClass<RegeneratingItemService, ITimeTracker, IInventoryService, IUserSettings,
               IApplicationLifeCycleEvents>("RegeneratingItemService")
        .As<IRegenerationItemService>();
}
