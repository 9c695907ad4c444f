// Reports each step of a purchase to analytics. External analytics only gets payments, and the
// player's first purchase.
#pragma once
#include "economy/store/PurchaseResults.h"

#include <memory>

class InAppProduct;
struct IAnalytics;
struct IExternalAnalytics;
struct IProducts;

class StoreAnalyticsReporter {
public:
    StoreAnalyticsReporter(IAnalytics& analytics, const IProducts& products,
                           IExternalAnalytics& externalAnalytics)
        : analytics_(analytics), products_(products), externalAnalytics_(externalAnalytics) {}

    void LogPurchaseStarted(const std::string& purchaseSessionId, const InAppProduct& product);
    void LogPurchaseFailed(const std::string& purchaseSessionId, const InAppProduct& product,
                           const std::string& errorMessage);
    void LogPurchaseCancelled(const std::string& purchaseSessionId, const InAppProduct& product,
                              const std::string& errorMessage);
    void LogPurchaseSucceeded(const std::string& purchaseSessionId, const InAppProduct& product,
                              const TransactionData& transaction);
    void LogDeferredPurchase(const PurchaseEventData& purchase, int relevantObservers);
    void LogFirstPurchase(const PurchaseEventData& purchase);

private:
    // Finds the configured product, even if the store no longer knows it. If there is none, reports
    // that and returns null.
    std::shared_ptr<const InAppProduct> FindConfigured(const PurchaseEventData& purchase);

    IAnalytics& analytics_;
    const IProducts& products_;
    IExternalAnalytics& externalAnalytics_;
};
