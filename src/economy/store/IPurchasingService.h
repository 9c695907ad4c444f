// A platform's store, as its own library offers it. Its answers arrive in later frames. It reports
// each payment again at every start until the payment is confirmed.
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
    std::string transactionId{};  // only if the store has recorded a payment
};

struct IPurchasingListener {
    virtual ~IPurchasingListener() = default;
    virtual void OnInitialized(std::vector<ProductStoreInfo> products) = 0;
    virtual void OnInitializeFailed(const std::string& reason) = 0;
    virtual void ProcessPurchase(const PurchasedProduct& purchase) = 0;
    virtual void OnPurchaseFailed(const PurchaseFailure& failure) = 0;
    // The player has chosen to pay later.
    virtual void OnPurchaseDeferred(const std::string& identifier,
                                    const std::string& sessionId) = 0;
};

struct IPurchasingService {
    virtual ~IPurchasingService() = default;
    // From then on only these products are sold. There is no answer until the store can be reached.
    virtual void Initialize(IPurchasingListener& listener,
                            std::vector<ProductStoreInfo> products) = 0;
    // There is always an answer, but the player may take a while to decide. Most stores return the
    // session with everything that they report about the purchase.
    virtual void InitiatePurchase(const std::string& identifier, const std::string& sessionId) = 0;
    virtual void FetchAdditionalProducts() = 0;  // reports unconfirmed payments again
    virtual void ConfirmPendingPurchase(const std::string& transactionId) = 0;
};
