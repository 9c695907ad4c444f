// A store for development, without a window or a record of payments. It sells everything as
// configured, and ends each purchase at once with the status that was set.
#pragma once
#include "StoreContracts.h"

struct IProducts;

class DevelopmentStore : public IStoreInitializer,
                         public IStoreRequestFactory,
                         public IStoreEventListener {
public:
    explicit DevelopmentStore(const IProducts& products) : products_(products) {}

    Routine WaitForStoreInitialization(float maxWaitTime,
                                       EnumeratorResult<StoreResult> result) override;
    std::unique_ptr<IStoreProductsRequest> CreateProductsRequest() override;
    std::unique_ptr<IStorePurchaseRequest> CreatePurchaseRequest() override;

    void SetReturnPurchaseStatus(PurchaseStatus status) { returnStatus_ = status; }
    // Reports a payment that no purchase is waiting for.
    void TriggerPurchaseSucceededEvent(const InAppProduct& product);

private:
    struct ProductsRequest;
    struct PurchaseRequest;
    TransactionData Pay(const std::string& productIdentifier, const std::string& sessionId);

    const IProducts& products_;
    PurchaseStatus returnStatus_ = PurchaseStatus::Succeeded;
};
