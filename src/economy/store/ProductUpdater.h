// Gets the store's data about our products, one request at a time.
#pragma once
#include "StoreContracts.h"

struct IProducts;

class ProductUpdater {
public:
    ProductUpdater(IStoreRequestFactory& requestFactory, IProducts& products)
        : requestFactory_(requestFactory), products_(products) {}

    Event<> StoreProductsUpdated;  // the store has sent its data, even if it's empty

    Routine UpdateProducts(EnumeratorResult<StoreResult> result);
    // Succeeds at once if there is already data. Otherwise waits for the current update, or starts
    // one.
    Routine EnsureStoreProductsIsReceived(float maxWaitTime, EnumeratorResult<StoreResult> result);
    bool InProgress() const { return inProgress_; }

private:
    IStoreRequestFactory& requestFactory_;
    IProducts& products_;
    bool inProgress_ = false;
};
