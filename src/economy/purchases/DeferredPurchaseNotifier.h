// Passes late payments and refusals to the sellers that have registered. When no seller waits for a
// product any more, it is no longer an active purchase.
#pragma once
#include "IDeferredPurchaseNotifier.h"
#include "IDeliveries.h"
#include "foundation/events/event.h"

#include <vector>

class ActivePurchases;
class DeferredPurchaseScheduler;
class Deliveries;
class StoreAnalyticsReporter;
struct IApplicationLifeCycleEvents;

class DeferredPurchaseNotifier : public IDeferredPurchaseNotifier, public IDeliveries {
public:
    DeferredPurchaseNotifier(DeferredPurchaseScheduler& scheduler, ActivePurchases& activePurchases,
                             Deliveries& deliveries, StoreAnalyticsReporter& analytics,
                             IApplicationLifeCycleEvents& lifeCycle);

    void Register(IDeferredPurchaseObserver& observer) override;
    void OnGoodsGranted(const std::string& productIdentifier,
                        const std::string& transactionId) override;
    void OnPurchaseRefused(const PurchaseEventData& purchase);

private:
    void DeliverPurchase(const PurchaseEventData& purchase);
    void RemoveUnlessExpected(const std::string& productIdentifier);

    ActivePurchases& activePurchases_;
    Deliveries& deliveries_;
    StoreAnalyticsReporter& analytics_;
    std::vector<IDeferredPurchaseObserver*> observers_;
    Connection ready_, booted_;
};
