// Holds payments back until boot has completed, the products are known and no purchase is running.
// Then passes on those whose goods are still owed.
#pragma once
#include "economy/store/PurchaseResults.h"
#include "foundation/events/event.h"
#include "foundation/fwd.h"

#include <vector>

class ActivePurchases;
class Deliveries;
class ProductUpdater;
class Purchaser;
struct IApplicationLifeCycleEvents;
struct ILocalDataCache;

class DeferredPurchaseScheduler {
public:
    DeferredPurchaseScheduler(const Purchaser& purchaser, const ActivePurchases& activePurchases,
                              Deliveries& deliveries, IApplicationLifeCycleEvents& lifeCycle,
                              ProductUpdater& productUpdater,
                              const ILocalDataCache& playersDocument);

    Event<const PurchaseEventData&> DeferredPurchaseReady;

    void PurchaseSucceeded(const PurchaseEventData& purchase);
    // Drops the purchase's own payment from the queue, because the purchase itself grants the
    // goods.
    void OnActivePurchaseCompleted(const PurchaseEventData& completed);
    bool HasUnprocessedPurchases() const { return !unprocessed_.empty(); }

private:
    bool CanProcess() const;
    void ProcessUnprocessedPurchases();
    Routine ProcessWhenIdle();

    const Purchaser& purchaser_;
    const ActivePurchases& activePurchases_;
    Deliveries& deliveries_;
    const ILocalDataCache& playersDocument_;
    std::vector<PurchaseEventData> unprocessed_;
    bool bootCompleted_ = false, productsUpdated_ = false;
    Connection booted_, updated_;
};
