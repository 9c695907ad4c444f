#pragma once
#include <string>

struct IAnalytics;
struct Purchase;

// Describes a purchase that has been paid. The ids are empty unless it was paid in the store.
struct PurchaseInfoDto {
    std::string AnalyticsTag, SessionId, TransactionDataId;
};

class ShopAnalyticsReporter {
public:
    explicit ShopAnalyticsReporter(IAnalytics& analytics) : analytics_(analytics) {}
    void LogPurchaseStarted(const Purchase& purchase, const std::string& analyticsTag);
    void LogPurchaseCompleted(const Purchase& purchase, const PurchaseInfoDto& purchaseInfo,
                              bool isDeferred);

private:
    IAnalytics& analytics_;
};
