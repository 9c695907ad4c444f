// Interfaces between the game and a platform's store. Each platform implements all of them.
#pragma once
#include "PurchaseResults.h"
#include "PurchaseSession.h"
#include "foundation/events/event.h"
#include "foundation/fwd.h"

#include <vector>

struct ProductStoreInfo;

struct RequestProductsResult : StoreResult {
    std::vector<ProductStoreInfo> StoreProductsReceived;
};

struct IStoreInitializer {
    virtual ~IStoreInitializer() = default;
    virtual Routine WaitForStoreInitialization(float maxWaitTime,
                                               EnumeratorResult<StoreResult> result) = 0;
};

struct IStoreProductsRequest {
    virtual ~IStoreProductsRequest() = default;
    virtual Routine Execute(std::vector<std::string> expectedProductIds,
                            EnumeratorResult<RequestProductsResult> result) = 0;
};

struct IStorePurchaseRequest {
    virtual ~IStorePurchaseRequest() = default;
    virtual Routine Execute(PurchaseSession session,
                            EnumeratorResult<StorePurchaseResult> result) = 0;
};

struct IStoreRequestFactory {
    virtual ~IStoreRequestFactory() = default;
    virtual std::unique_ptr<IStoreProductsRequest> CreateProductsRequest() = 0;
    virtual std::unique_ptr<IStorePurchaseRequest> CreatePurchaseRequest() = 0;
};

struct IStoreEventListener {
    virtual ~IStoreEventListener() = default;
    // Raised for every payment, even that of the current purchase. The store reports it again at
    // each start until it's confirmed.
    Event<const PurchaseEventData&> PurchaseSucceededEvent;
    // Raised if a payment fails after its purchase has ended, for example one that was left for
    // later.
    Event<const PurchaseEventData&> PurchaseRefusedEvent;
};

// Tells the store that the player has the goods. It then stops reporting this transaction.
struct ITransactionConfirmation {
    virtual ~ITransactionConfirmation() = default;
    virtual void Confirm(const std::string& transactionId) = 0;
};
