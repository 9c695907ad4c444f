#include "ProductUpdater.h"

#include "IProducts.h"
#include "InAppProduct.h"
#include "StoreLog.h"
#include "Timeout.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_ctrl.h"

Routine ProductUpdater::UpdateProducts(EnumeratorResult<StoreResult> result) {
    if (inProgress_) {
        Log::Debug(storeLog, "The products are already being updated");
        result.value = {false, "Is already in progress of updating products."};
        co_return;
    }
    inProgress_ = true;
    co_yield OnExit([this] { inProgress_ = false; });

    std::vector<std::string> identifiers;
    for (const auto& product : products_.GetConfigDefinedProducts())
        identifiers.push_back(product->Identifier());
    const auto request = requestFactory_.CreateProductsRequest();
    const EnumeratorResult<RequestProductsResult> received;
    co_yield request->Execute(std::move(identifiers), received);
    result.value = {received.value.Succeeded, received.value.Error};
    if (!received.value.Succeeded) co_return;
    products_.UpdateFromStoreInfo(received.value.StoreProductsReceived);
    StoreProductsUpdated.Raise();
}

Routine ProductUpdater::EnsureStoreProductsIsReceived(float maxWaitTime,
                                                      EnumeratorResult<StoreResult> result) {
    if (!products_.HasStoreReadyProducts()) {
        if (!inProgress_) FiberCtrl::Pool().Run(UpdateProducts({}), StepOnce::Yes);
        const Timeout limit(maxWaitTime);
        while (inProgress_ && !limit.TimedOut()) co_yield NextStep;
    }
    const bool ready = products_.HasStoreReadyProducts();
    result.value = {ready, ready ? ""
                                 : "Timed out. Failed to request product data from In App Purchase "
                                   "provider."};
}
