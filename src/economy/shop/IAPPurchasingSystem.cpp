/*
 * Delivers the goods of late payments and connects store payments to the shop. It works on the
 * pending records that IAPPurchaseHandler adds. A late success grants the goods and moves the
 * record to the completed ones, and a refusal drops it.
 */
#include "IAPPurchasingSystem.h"

#include "ShopAnalytics.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/CommonPresents.h"
#include "economy/store/PurchaseResults.h"

bool DeferredIapPurchases::CanHandlePurchase(const PurchaseEventData& purchase) const {
    return pending_.Find(purchase.ProductIdentifier, purchase.SessionId);
}

void DeferredIapPurchases::GivePurchaseRewards(const PurchaseEventData& purchase) {
    const SerializablePurchase* const found =
        pending_.Find(purchase.ProductIdentifier, purchase.SessionId);
    if (!found) return;
    // A copy, because RemoveEnded erases the record that found points to, and the completed list
    // needs it afterwards.
    const SerializablePurchase record = *found;
    distributor_.Distribute({record.GameItems, record.AnalyticsTag,
                             Inventory::NameOfPayment(purchase.TransactionData.Id)});
    analytics_.LogPurchaseCompleted(
        IAPPurchase(record.IapIdentifier, record.GameItems),
        {record.AnalyticsTag, purchase.SessionId, purchase.TransactionData.Id}, true);
    // Uses the session of the record, since Find may have fallen back to another one. If the event
    // has no session and the record has "s1", only "s1" matches the record here.
    pending_.RemoveEnded(record.IapIdentifier, record.SessionId);
    completed_.Add(record);
}

void DeferredIapPurchases::OnPurchaseRefused(const PurchaseEventData& purchase) {
    // Matches the session exactly, without the fallback of Find. Records of other sessions stay
    // unless they are marked as refused.
    pending_.RemoveEnded(purchase.ProductIdentifier, purchase.SessionId);
}

IAPPurchasingSystem::IAPPurchasingSystem(IPurchaseHandlersRegistry& handlers,
                                         IPurchasePriceFormatter& priceFormatter,
                                         IProducts& products, IPurchaseFlowFactory& flows,
                                         IDeliveries& deliveries,
                                         IDeferredPurchaseNotifier& deferredPurchases,
                                         IGameItemsDistributor& distributor,
                                         ShopAnalyticsReporter& analytics)
    : handler(products, flows, pending, deliveries),
      deferred(pending, completedDeferredPurchases, distributor, analytics),
      prices(products) {
    // The registries get references to members of this object, so it must stay alive and in place
    // while they are used.
    handlers.RegisterPurchaseHandler(handler);
    deferredPurchases.Register(deferred);
    priceFormatter.RegisterPriceFormatter(prices);
}
