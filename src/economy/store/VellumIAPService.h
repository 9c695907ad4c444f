// Connects the game's store interfaces to a platform's store.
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

    // Must be set. Without it, a payment that the store reports again could be taken for that of
    // the current purchase, because not all stores return the session.
    std::function<bool(const std::string& transactionId)> wereGoodsGranted;

    // For the current purchase: all payments that may belong to it, and its failures.
    Event<const TransactionData&> OnPurchaseSucceededEvent;
    Event<const PurchaseFailResult&> OnPurchaseFailedEvent;
    Event<> OnInitializationSucceededEvent;  // raised even if nothing waits for it any more

    Routine WaitForStoreInitialization(float maxWaitTime,
                                       EnumeratorResult<StoreResult> result) override;
    std::unique_ptr<IStoreProductsRequest> CreateProductsRequest() override;
    std::unique_ptr<IStorePurchaseRequest> CreatePurchaseRequest() override;
    void Confirm(const std::string& transactionId) override {
        service_.ConfirmPendingPurchase(transactionId);
    }

    void Purchase(const PurchaseSession& session);
    // Call this when nothing waits for the purchase's result any more.
    void ClearCurrentPurchase() { currentSessionId_.clear(); }
    RequestProductsResult UpdateProducts() const;
    // Makes WaitForStoreInitialization connect to the store again.
    void ClearProducts() { storeProducts_.reset(); }

private:
    void OnInitialized(std::vector<ProductStoreInfo> products) override;
    void OnInitializeFailed(const std::string& reason) override;
    void ProcessPurchase(const PurchasedProduct& purchase) override;
    void OnPurchaseFailed(const PurchaseFailure& failure) override;
    void OnPurchaseDeferred(const std::string& identifier, const std::string& sessionId) override;

    IPurchasingService& service_;
    const IProducts& products_;
    std::optional<std::vector<ProductStoreInfo>> storeProducts_;  // set once the store is ready
    std::string connectionError_;   // why the last attempt to connect failed
    std::string currentSessionId_;  // session of the current purchase
};
