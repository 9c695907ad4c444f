// A store without window and books: it sells everything as configured and answers at once, in the
// way that somebody has set.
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
    // As a payment that nobody waits for.
    void TriggerPurchaseSucceededEvent(const InAppProduct& product);

private:
    struct ProductsRequest;
    struct PurchaseRequest;
    TransactionData Pay(const std::string& productIdentifier, const std::string& sessionId);

    const IProducts& products_;
    PurchaseStatus returnStatus_ = PurchaseStatus::Succeeded;
};
