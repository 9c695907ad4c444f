// A platform's store, as its own library offers it. It answers between frames and tells of each
// payment again, at every start, until that is confirmed.
#pragma once
#include "foundation/records/members.h"

#include <vector>

struct ProductStoreInfo;

NAMED_ENUM(PurchaseFailureReason, PurchasingUnavailable, ExistingPurchasePending,
           ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
           DuplicateTransaction, Unknown)

struct PurchasedProduct {
    std::string identifier, transactionId, receipt;
};

// Nothing was paid, and nothing will be, unless the purchase is pending.
struct PurchaseFailure {
    std::string identifier, sessionId;
    PurchaseFailureReason reason = PurchaseFailureReason::Unknown;
    std::string message;
    std::string transactionId{};  // of something that was left for later
};

struct IPurchasingListener {
    virtual ~IPurchasingListener() = default;
    virtual void OnInitialized(std::vector<ProductStoreInfo> products) = 0;
    virtual void OnInitializeFailed(const std::string& reason) = 0;
    virtual void ProcessPurchase(const PurchasedProduct& purchase) = 0;
    virtual void OnPurchaseFailed(const PurchaseFailure& failure) = 0;
    // The player pays later.
    virtual void OnPurchaseDeferred(const std::string& identifier,
                                    const std::string& sessionId) = 0;
};

struct IPurchasingService {
    virtual ~IPurchasingService() = default;
    // Only these are sold from then on. While the store is away there is no answer.
    virtual void Initialize(IPurchasingListener& listener,
                            std::vector<ProductStoreInfo> products) = 0;
    // Has an answer in any case, but only once the player has given his. The session comes back in
    // all that is told of the purchase.
    virtual void InitiatePurchase(const std::string& identifier, const std::string& sessionId) = 0;
    virtual void FetchAdditionalProducts() = 0;  // tells what isn't confirmed
    virtual void ConfirmPendingPurchase(const std::string& transactionId) = 0;
};
