#include "IAPPurchasingSystem.h"
#include "NoShop.h"
#include "PurchasingSystem.h"
#include "ShopEvents.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"
#include "economy/items/IInventoryService.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"

void RegisterShop(Container& c) {
    constexpr auto shop = "PurchasingSystemBuilder";
    c.Add<PurchasingSystem, IGameItemsDistributor, IAnalytics>(shop);
    c.Gives(shop, &PurchasingSystem::shop).As<IShop>();
    c.Gives(shop, &PurchasingSystem::purchasePriceFormatter).As<IPurchasePriceFormatter>();
    c.Gives(shop, &PurchasingSystem::purchaseHandlersRegistry).As<IPurchaseHandlersRegistry>();
    c.Gives(shop, &PurchasingSystem::analyticsReporter);

    constexpr auto money = "IAPPurchasingSystemBuilder";
    c.Add<IAPPurchasingSystem, IPurchaseHandlersRegistry, IPurchasePriceFormatter, IProducts,
          IPurchaseFlowFactory, IDeliveries, IDeferredPurchaseNotifier, IGameItemsDistributor,
          ShopAnalyticsReporter>(money);
    c.Gives(money, &IAPPurchasingSystem::completedDeferredPurchases)
        .As<ICompletedDeferredPurchases>();
    c.Gives(money, &IAPPurchasingSystem::pending);

    c.AddClass<NoShop, IInventoryService, ISharedViewControllersFactory>("NoShop")
        .As<IShopViewFlowFactory>();
}

void RegisterShopClasses() {
    Kinds<Purchase>::Add<FreePurchase>("FreePurchase");
    Kinds<Purchase>::Add<IAPPurchase>("IAPPurchase");
    AddShopEvents(EventClasses::All());
}
