/*
 * Offers each payment that the scheduler releases to the registered observers, and treats it as
 * settled once at least one has granted goods for it. Grants and refusals both end by dropping the
 * active purchase, unless an observer still expects the product, and by asking the deliveries to
 * confirm the transaction. A payment that no observer takes is logged and reported to analytics,
 * but not confirmed.
 */
#include "DeferredPurchaseNotifier.h"

#include "ActivePurchases.h"
#include "DeferredPurchaseScheduler.h"
#include "Deliveries.h"
#include "StoreAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "economy/store/PaymentSteps.h"
#include "economy/store/StoreLog.h"
#include "foundation/collections/contains.h"

#include <stdexcept>

DeferredPurchaseNotifier::DeferredPurchaseNotifier(DeferredPurchaseScheduler& scheduler,
                                                   ActivePurchases& activePurchases,
                                                   Deliveries& deliveries,
                                                   StoreAnalyticsReporter& analytics,
                                                   IApplicationLifeCycleEvents& lifeCycle)
    : activePurchases_(activePurchases),
      deliveries_(deliveries),
      analytics_(analytics),
      ready_(scheduler.DeferredPurchaseReady.Connect(
          [this](const PurchaseEventData& purchase) { DeliverPurchase(purchase); })),
      booted_(lifeCycle.BootCompleted.Connect([this] {
          // Observers have until the end of boot to register. Without one, no late payment could
          // be granted.
          if (observers_.empty())
              throw std::logic_error(
                  "No Deferred IAP Observer is registered, please add one or more through the "
                  "IDeferredPurchaseNotifier.Regiser().");
      })) {}

void DeferredPurchaseNotifier::Register(IDeferredPurchaseObserver& observer) {
    if (!Contains(observers_, &observer)) observers_.push_back(&observer);
}

void DeferredPurchaseNotifier::DeliverPurchase(const PurchaseEventData& purchase) {
    ReachPaymentStep(PaymentStep::told);
    int takenBy = 0;
    // The loop doesn't stop at the first taker. If two observers accept the payment, both grant
    // their goods and takenBy is 2, but OnGoodsGranted still runs once.
    for (IDeferredPurchaseObserver* const observer : observers_) {
        if (!observer->CanHandlePurchase(purchase)) continue;
        observer->GivePurchaseRewards(purchase);
        ++takenBy;
    }
    if (takenBy)
        OnGoodsGranted(purchase.ProductIdentifier, purchase.TransactionData.Id);
    else
        Log::Warning(storeLog, "No record of this payment, so it stays unconfirmed: {0}",
                     ToText(purchase.TransactionData));
    analytics_.LogDeferredPurchase(purchase, takenBy);
}

void DeferredPurchaseNotifier::OnGoodsGranted(const std::string& productIdentifier,
                                              const std::string& transactionId) {
    Log::Info(storeLog, "Goods granted: ProductId: {0}, Id: {1}", productIdentifier, transactionId);
    // Noted before the confirmation is requested, so that if the store reports this payment again,
    // the scheduler finds the id and doesn't pass it on a second time.
    deliveries_.Add(transactionId);
    RemoveUnlessExpected(productIdentifier);
    ReachPaymentStep(PaymentStep::granted);
    deliveries_.ConfirmWhenSaved(transactionId);
}

void DeferredPurchaseNotifier::OnPurchaseRefused(const PurchaseEventData& purchase) {
    for (IDeferredPurchaseObserver* const observer : observers_)
        observer->OnPurchaseRefused(purchase);
    RemoveUnlessExpected(purchase.ProductIdentifier);
    // A refusal can come without a transaction id, and then there is nothing to confirm.
    if (!purchase.TransactionData.Id.empty())
        deliveries_.ConfirmWhenSaved(purchase.TransactionData.Id);
}

void DeferredPurchaseNotifier::RemoveUnlessExpected(const std::string& productIdentifier) {
    // Names the product but no transaction, to ask whether an observer still expects any payment
    // for it. If one does, the product must stay active, or the scheduler would not pass that
    // payment on.
    const PurchaseEventData any{productIdentifier, {}};
    for (const IDeferredPurchaseObserver* const observer : observers_)
        if (observer->CanHandlePurchase(any)) return;
    activePurchases_.Remove(productIdentifier);
}
