// The shop, with the registries for handlers of payments and for price formatters.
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
