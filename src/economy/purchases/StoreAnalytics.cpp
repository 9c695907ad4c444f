#include "StoreAnalytics.h"

#include "StoreEvents.h"
#include "analytics/events/IAnalytics.h"
#include "analytics/events/IExternalAnalytics.h"
#include "economy/store/IProducts.h"
#include "economy/store/InAppProduct.h"

// Uses the store's price and currency, or the configured ones if the store hasn't sent any.
static InAppPurchaseDTO PurchaseOf(const InAppProduct& product,
                                   const TransactionData& transaction) {
    const bool isPriced = product.GetParsedLocalPrice() > 0;
    return {
        .Identifier = product.Identifier(),
        .Title = product.Title(),
        .CurrencyCode = isPriced ? product.GetCurrencyCode() : product.KorvaneInfo.CurrencyCode,
        .LocalPrice = isPriced ? product.GetParsedLocalPrice() : product.KorvaneInfo.Price,
        .TransactionId = transaction.Id,
        .TransactionReceipt = transaction.Receipt,
        .TransactionSignature = transaction.Signature,
    };
}

void StoreAnalyticsReporter::LogPurchaseStarted(const std::string& purchaseSessionId,
                                                const InAppProduct& product) {
    analytics_.LogEvent(PurchaseStartedEvent(purchaseSessionId, product));
}

void StoreAnalyticsReporter::LogPurchaseFailed(const std::string& purchaseSessionId,
                                               const InAppProduct& product,
                                               const std::string& errorMessage) {
    PurchaseFailedEvent event(purchaseSessionId, product);
    event.Error = errorMessage;
    analytics_.LogEvent(event);
}

void StoreAnalyticsReporter::LogPurchaseCancelled(const std::string& purchaseSessionId,
                                                  const InAppProduct& product,
                                                  const std::string& errorMessage) {
    PurchaseCancelledEvent event(purchaseSessionId, product);
    event.Error = errorMessage;
    analytics_.LogEvent(event);
}

void StoreAnalyticsReporter::LogPurchaseSucceeded(const std::string& purchaseSessionId,
                                                  const InAppProduct& product,
                                                  const TransactionData& transaction) {
    PurchaseSucceededEvent event(purchaseSessionId, product);
    event.TransactionId = transaction.Id;
    analytics_.LogEvent(event);
    externalAnalytics_.Track("in_app_purchase", {PurchaseOf(product, transaction)});
}

std::shared_ptr<const InAppProduct> StoreAnalyticsReporter::FindConfigured(
    const PurchaseEventData& purchase) {
    for (auto& product : products_.GetConfigDefinedProducts())
        if (product->Identifier() == purchase.ProductIdentifier) return product;
    PurchaseSuccessfulUnknownIdentifier event;
    event.ProductId = purchase.ProductIdentifier;
    event.PurchaseSessionId = purchase.SessionId;
    event.TransactionId = purchase.TransactionData.Id;
    event.TransactionData = purchase.TransactionData.Info;
    analytics_.LogEvent(event);
    return nullptr;
}

// External analytics doesn't get payments that no observer took, because the store will report them
// again.
void StoreAnalyticsReporter::LogDeferredPurchase(const PurchaseEventData& purchase,
                                                 int relevantObservers) {
    const auto product = FindConfigured(purchase);
    if (!product) return;
    PurchaseDeferredEvent event(purchase.SessionId, *product);
    event.TransactionId = purchase.TransactionData.Id;
    event.NumObservers = relevantObservers;
    analytics_.LogEvent(event);
    if (relevantObservers > 0)
        externalAnalytics_.Track("in_app_purchase",
                                 {PurchaseOf(*product, purchase.TransactionData)});
}

void StoreAnalyticsReporter::LogFirstPurchase(const PurchaseEventData& purchase) {
    if (const auto product = FindConfigured(purchase))
        externalAnalytics_.Track("first_purchase",
                                 {PurchaseOf(*product, purchase.TransactionData)});
}
