// Lets the store ask the player for money, for one purchase at a time.
#pragma once
#include "economy/store/StoreContracts.h"

class StoreAnalyticsReporter;
struct IUser;

class Purchaser {
public:
    Purchaser(IStoreRequestFactory& requestFactory, StoreAnalyticsReporter& analytics,
              const IUser& user)
        : requestFactory_(requestFactory), analytics_(analytics), user_(user) {}

    bool IsProcessing() const { return isProcessing_; }
    Routine Purchase(PurchaseSession session, EnumeratorResult<StorePurchaseResult> result);

private:
    void LogOutcome(const PurchaseSession& session, const StorePurchaseResult& result);

    IStoreRequestFactory& requestFactory_;
    StoreAnalyticsReporter& analytics_;
    const IUser& user_;
    bool isProcessing_ = false;
};
