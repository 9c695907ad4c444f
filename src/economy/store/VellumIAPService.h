// Turns the calls of a platform's store into our results, and the other way round.
#pragma once
#include "IPurchasingService.h"
#include "InAppProduct.h"
#include "StoreContracts.h"

#include <functional>

struct IProducts;

struct PurchaseFailResult {
    std::string SessionId;
    PurchaseStatus Status = PurchaseStatus::Failed;
    std::string Message;
};

PurchaseStatus ToPurchaseStatus(PurchaseFailureReason reason);

class VellumIAPService : IPurchasingListener,
                         public IStoreInitializer,
                         public IStoreRequestFactory,
                         public IStoreEventListener,
                         public ITransactionConfirmation {
public:
    VellumIAPService(IPurchasingService& service, const IProducts& products)
        : service_(service), products_(products) {}

    // Stores may tell of a payment again at any time, and not all of them say what it was for.
    std::function<bool(const std::string& transactionId)> wereGoodsGranted;

    // All payments that somebody may wait for, and the bad ends of the running purchase.
    Event<const TransactionData&> OnPurchaseSucceededEvent;
    Event<const PurchaseFailResult&> OnPurchaseFailedEvent;
    Event<> OnInitializationSucceededEvent;  // also when nobody waits for it any more

    Routine WaitForStoreInitialization(float maxWaitTime,
                                       EnumeratorResult<StoreResult> result) override;
    std::unique_ptr<IStoreProductsRequest> CreateProductsRequest() override;
    std::unique_ptr<IStorePurchaseRequest> CreatePurchaseRequest() override;
    void Confirm(const std::string& transactionId) override {
        service_.ConfirmPendingPurchase(transactionId);
    }

    void Purchase(const PurchaseSession& session);
    void PurchaseEnded() { running_.clear(); }  // nobody waits for it any more
    RequestProductsResult UpdateProducts() const;
    void Forget() { known_.reset(); }  // the game begins anew, so the store is asked again

private:
    void OnInitialized(std::vector<ProductStoreInfo> products) override;
    void OnInitializeFailed(const std::string& reason) override;
    void ProcessPurchase(const PurchasedProduct& purchase) override;
    void OnPurchaseFailed(const PurchaseFailure& failure) override;
    void OnPurchaseDeferred(const std::string& identifier, const std::string& sessionId) override;

    IPurchasingService& service_;
    const IProducts& products_;
    std::optional<std::vector<ProductStoreInfo>> known_;  // once the store stands
    std::string failure_;                                 // of the last time it was to stand
    std::string running_;                                 // session that somebody waits for
};
