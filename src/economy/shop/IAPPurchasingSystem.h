// Lets the shop sell things for money, and delivers the goods of payments that arrive late.
#pragma once
#include "IAPPurchaseHandler.h"
#include "PendingIapPurchases.h"
#include "economy/purchases/IDeferredPurchaseNotifier.h"

class ShopAnalyticsReporter;
struct IGameItemsDistributor;

// Takes the goods from the record that was saved when the payment began, so it doesn't need the
// seller's purchase object, which may be long gone.
class DeferredIapPurchases : public IDeferredPurchaseObserver {
public:
    DeferredIapPurchases(PendingIapPurchases& pending, ICompletedDeferredPurchases& completed,
                         IGameItemsDistributor& distributor, ShopAnalyticsReporter& analytics)
        : pending_(pending),
          completed_(completed),
          distributor_(distributor),
          analytics_(analytics) {}

    // Also true if the session is unknown but the product has another record, because Find falls
    // back to that one.
    bool CanHandlePurchase(const PurchaseEventData& purchase) const override;
    void GivePurchaseRewards(const PurchaseEventData& purchase) override;
    void OnPurchaseRefused(const PurchaseEventData& purchase) override;

private:
    PendingIapPurchases& pending_;
    ICompletedDeferredPurchases& completed_;
    IGameItemsDistributor& distributor_;
    ShopAnalyticsReporter& analytics_;
};

// Lets handler and deferred work on the same pending records: the first adds them, and the second
// settles those whose payment arrives late.
struct IAPPurchasingSystem {
    IAPPurchasingSystem(IPurchaseHandlersRegistry& handlers,
                        IPurchasePriceFormatter& priceFormatter, IProducts& products,
                        IPurchaseFlowFactory& flows, IDeliveries& deliveries,
                        IDeferredPurchaseNotifier& deferredPurchases,
                        IGameItemsDistributor& distributor, ShopAnalyticsReporter& analytics);

    // This and the completed purchases must be declared before handler and deferred, which keep
    // references to them. That way they are constructed earlier and destroyed later.
    PendingIapPurchases pending;
    CompletedDeferredPurchases completedDeferredPurchases;
    IAPPurchaseHandler handler;
    DeferredIapPurchases deferred;
    IAPPurchasePriceFormatterSource prices;
};
