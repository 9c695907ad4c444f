#include "NoShop.h"
#include "boot/di/Container.h"
#include "economy/items/IInventoryService.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"

void RegisterShop(Container& c) {
    c.AddClass<NoShop, IInventoryService, ISharedViewControllersFactory>("NoShop")
        .As<IShopViewFlowFactory>();
}
