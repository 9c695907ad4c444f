// Holds payments back until the game stands, the products are known and no purchase runs. Then
// those that are still owed are handed on.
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
    // Its own payment isn't a late one.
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
