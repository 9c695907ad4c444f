// The shop as sellers see it. Those who collect payments register with it.
#pragma once
#include "PurchasePriceFormatter.h"
#include "Shop.h"

struct PurchasingSystem {
    PurchasingSystem(IGameItemsDistributor& distributor, IAnalytics& analytics)
        : analyticsReporter(analytics),
          shop(purchaseHandlersRegistry, analyticsReporter, distributor) {
        purchaseHandlersRegistry.RegisterPurchaseHandler(freePurchases);
    }

    ShopAnalyticsReporter analyticsReporter;
    FreePurchaseHandler freePurchases;
    PurchaseHandlersRegistry purchaseHandlersRegistry;
    PurchasePriceFormatter purchasePriceFormatter;
    Shop shop;
};
