/*
 * Queues the reported payments and tries to empty the queue when boot completes, when the products
 * are updated, when a payment arrives, and when a running purchase has ended. Each queued payment
 * is then confirmed again if its goods were granted before, passed on through
 * DeferredPurchaseReady if its product is an active purchase, or else only logged.
 */
#include "DeferredPurchaseScheduler.h"

#include "ActivePurchases.h"
#include "Deliveries.h"
#include "Purchaser.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "economy/store/ProductUpdater.h"
#include "economy/store/StoreLog.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "persistence/settings/SynchronizationRoles.h"

DeferredPurchaseScheduler::DeferredPurchaseScheduler(const Purchaser& purchaser,
                                                     const ActivePurchases& activePurchases,
                                                     Deliveries& deliveries,
                                                     IApplicationLifeCycleEvents& lifeCycle,
                                                     ProductUpdater& productUpdater,
                                                     const ILocalDataCache& playersDocument)
    : purchaser_(purchaser),
      activePurchases_(activePurchases),
      deliveries_(deliveries),
      playersDocument_(playersDocument),
      booted_(lifeCycle.BootCompleted.Connect([this] {
          // The two events may come in either order. At the first one CanProcess is still false,
          // so the payments stay queued until the second.
          bootCompleted_ = true;
          ProcessUnprocessedPurchases();
      })),
      updated_(productUpdater.StoreProductsUpdated.Connect([this] {
          productsUpdated_ = true;
          ProcessUnprocessedPurchases();
      })) {}

static void LogStep(std::string_view step, const PurchaseEventData& purchase) {
    Log::Info(storeLog, "{0}: {1}", step, ToText(purchase.TransactionData));
}

void DeferredPurchaseScheduler::PurchaseSucceeded(const PurchaseEventData& purchase) {
    LogStep("Paid", purchase);
    if (!CanProcess()) LogStep("Held back", purchase);
    // Queued even if it can be processed at once. While a purchase runs, this may be that
    // purchase's own payment, so it has to wait here, where OnActivePurchaseCompleted can take it
    // out.
    unprocessed_.push_back(purchase);
    if (purchaser_.IsProcessing())
        FiberCtrl::Pool().Run(ProcessWhenIdle());
    else
        ProcessUnprocessedPurchases();
}

bool DeferredPurchaseScheduler::CanProcess() const {
    return bootCompleted_ && productsUpdated_ && !purchaser_.IsProcessing();
}

// If the player's document was replaced, goods that are granted now would be lost. So this drops
// all payments, and the store reports them again at the next start.
void DeferredPurchaseScheduler::ProcessUnprocessedPurchases() {
    // Tested before CanProcess, so that the queue is emptied even while payments are being held
    // back.
    if (playersDocument_.IsReplaced()) return unprocessed_.clear();
    if (!CanProcess()) return;
    // Swaps in an empty queue before the loop, so a payment that arrives while goods are being
    // granted joins the new queue and doesn't disturb the iteration.
    for (const PurchaseEventData& purchase : std::exchange(unprocessed_, {})) {
        const std::string& id = purchase.TransactionData.Id;
        // Has to come before the test for an active purchase: the product may still be active
        // because of another payment, and this one would then be granted twice.
        if (deliveries_.WereGoodsGranted(id)) {
            LogStep("Goods were granted before", purchase);
            deliveries_.ConfirmWhenSaved(id);
        } else if (activePurchases_.HasActivePurchase(purchase.ProductIdentifier)) {
            LogStep("Passed on", purchase);
            DeferredPurchaseReady.Raise(purchase);
        } else
            Log::Warning(storeLog,
                         "No purchase is waiting for this payment, so it stays unconfirmed: {0}",
                         ToText(purchase.TransactionData));
    }
}

void DeferredPurchaseScheduler::OnActivePurchaseCompleted(const PurchaseEventData& completed) {
    // Compares transactions, not products, so another payment for the same product stays in the
    // queue.
    std::erase_if(unprocessed_, [&](const PurchaseEventData& purchase) {
        const bool isItsOwn = purchase.TransactionData.Id == completed.TransactionData.Id;
        if (isItsOwn) LogStep("Belongs to the current purchase", purchase);
        return isItsOwn;
    });
}

// If the current purchase is cut short, its own payment is still in the queue, and is processed
// here.
Routine DeferredPurchaseScheduler::ProcessWhenIdle() {
    while (purchaser_.IsProcessing()) co_yield NextStep;
    co_yield NextStep;  // the purchase grants its goods first
    // Each payment that arrives during a purchase starts its own fiber. If three arrive, the first
    // fiber to process the queue empties it, and the other two find nothing left.
    ProcessUnprocessedPurchases();
}
