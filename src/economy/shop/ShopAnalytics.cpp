/*
 * Turns purchase data into analytics events and sends them, one when a purchase starts and one
 * when it completes.
 */
#include "ShopAnalytics.h"

#include "ShopEvents.h"
#include "analytics/events/IAnalytics.h"

// Lets a missing id be reported as absent instead of as an empty string: "" gives nullopt, "T1"
// gives "T1".
static std::optional<std::string> NulloptIfEmpty(const std::string& id) {
    return id.empty() ? std::nullopt : std::optional(id);
}

void ShopAnalyticsReporter::LogPurchaseStarted(const Purchase& purchase,
                                               const std::string& analyticsTag) {
    analytics_.LogEvent(ShopPurchaseStartedEvent(purchase, analyticsTag));
}

void ShopAnalyticsReporter::LogPurchaseCompleted(const Purchase& purchase,
                                                 const PurchaseInfoDto& purchaseInfo,
                                                 bool isDeferred) {
    ShopPurchaseCompletedEvent event(purchase, purchaseInfo.AnalyticsTag);
    event.DeferredPurchase = isDeferred;
    event.PurchaseSessionId = NulloptIfEmpty(purchaseInfo.SessionId);
    event.TransactionId = NulloptIfEmpty(purchaseInfo.TransactionDataId);
    analytics_.LogEvent(event);
}
