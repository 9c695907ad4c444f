// Asks the store what it knows of our products, one request at a time.
#pragma once
#include "StoreContracts.h"

struct IProducts;

class ProductUpdater {
public:
    ProductUpdater(IStoreRequestFactory& requestFactory, IProducts& products)
        : requestFactory_(requestFactory), products_(products) {}

    Event<> StoreProductsUpdated;  // the store has answered, also when it knows none of them

    Routine UpdateProducts(EnumeratorResult<StoreResult> result);
    // At once when there are some; else it waits for an update, whoever has begun it.
    Routine EnsureStoreProductsIsReceived(float maxWaitTime, EnumeratorResult<StoreResult> result);
    bool InProgress() const { return inProgress_; }

private:
    IStoreRequestFactory& requestFactory_;
    IProducts& products_;
    bool inProgress_ = false;
};
