/*
 * Tells the container how to build the shop and its two ways to pay, and names the purchase
 * classes. PurchasingSystem holds the registries, and the systems for money and coins receive them
 * and add their handlers and prices in their constructors.
 */
#include "CoinPurchasingSystem.h"
#include "IAPPurchasingSystem.h"
#include "PurchasingSystem.h"
#include "ShopEvents.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"
#include "economy/items/IInventoryService.h"

void RegisterShop(Container& c) {
    constexpr auto shop = "PurchasingSystemBuilder";
    c.Add<PurchasingSystem, IGameItemsDistributor, IAnalytics>(shop);
    // The shop and the registries are members of one PurchasingSystem, so a handler added to the
    // registry is one that this shop can use.
    c.Provides(shop, &PurchasingSystem::shop).As<IShop>();
    c.Provides(shop, &PurchasingSystem::purchasePriceFormatter).As<IPurchasePriceFormatter>();
    c.Provides(shop, &PurchasingSystem::purchaseHandlersRegistry).As<IPurchaseHandlersRegistry>();
    c.Provides(shop, &PurchasingSystem::analyticsReporter);

    constexpr auto money = "IAPPurchasingSystemBuilder";
    c.Add<IAPPurchasingSystem, IPurchaseHandlersRegistry, IPurchasePriceFormatter, IProducts,
          IPurchaseFlowFactory, IDeliveries, IDeferredPurchaseNotifier, IGameItemsDistributor,
          ShopAnalyticsReporter>(money);
    c.Provides(money, &IAPPurchasingSystem::completedDeferredPurchases)
        .As<ICompletedDeferredPurchases>();
    // Gives out the same records that the handler and the late deliveries use. A second instance
    // would have its own list and overwrite the saved one.
    c.Provides(money, &IAPPurchasingSystem::pending);

    c.AddClass<CoinPurchaseProvider, IShopViewFlowFactory>("CoinPurchaseProvider")
        .As<ICoinPurchaseProvider>();
    // Has no interface to offer. It takes effect when it is constructed, by registering itself.
    c.AddClass<CoinPurchasingSystem, IPurchaseHandlersRegistry, IPurchasePriceFormatter,
               IInventoryService, ICoinPurchaseProvider>("CoinPurchasingSystemBuilder");
}

void RegisterShopClasses() {
    // These names differ from PurchaseTypeName, which returns "Coin" for this class, so one can't
    // replace the other.
    Kinds<Purchase>::Add<CoinPurchase>("CoinPurchase");
    Kinds<Purchase>::Add<FreePurchase>("FreePurchase");
    Kinds<Purchase>::Add<IAPPurchase>("IAPPurchase");
    AddShopEvents(EventClasses::All());
}
