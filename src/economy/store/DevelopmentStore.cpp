#include "DevelopmentStore.h"

#include "IProducts.h"
#include "InAppProduct.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/text/format.h"

struct DevelopmentStore::ProductsRequest : IStoreProductsRequest {
    explicit ProductsRequest(const IProducts& products) : products(products) {}
    Routine Execute(std::vector<std::string>,
                    EnumeratorResult<RequestProductsResult> result) override {
        result.value = {{true, ""}, {}};
        for (const auto& product : products.GetConfigDefinedProducts())
            result.value.StoreProductsReceived.push_back(
                {product->Identifier(), product->Title(), product->Description(),
                 Format("{0}", product->KorvaneInfo.Price), "", product->KorvaneInfo.CurrencyCode,
                 product->FormattedPrice()});
        co_yield NextStep;
    }
    const IProducts& products;
};

struct DevelopmentStore::PurchaseRequest : IStorePurchaseRequest {
    explicit PurchaseRequest(DevelopmentStore& store) : store(store) {}
    Routine Execute(PurchaseSession session,
                    EnumeratorResult<StorePurchaseResult> result) override {
        result.value = {store.returnStatus_, "", session.Id};
        if (store.returnStatus_ == PurchaseStatus::Succeeded)
            result.value.TransactionData = store.Pay(session.Product->Identifier(), session.Id);
        co_return;
    }
    DevelopmentStore& store;
};

Routine DevelopmentStore::WaitForStoreInitialization(float, EnumeratorResult<StoreResult> result) {
    result.value = {true, ""};
    co_yield NextStep;
}

std::unique_ptr<IStoreProductsRequest> DevelopmentStore::CreateProductsRequest() {
    return std::make_unique<ProductsRequest>(products_);
}

std::unique_ptr<IStorePurchaseRequest> DevelopmentStore::CreatePurchaseRequest() {
    return std::make_unique<PurchaseRequest>(*this);
}

void DevelopmentStore::TriggerPurchaseSucceededEvent(const InAppProduct& product) {
    Pay(product.Identifier(), NewGuid());
}

TransactionData DevelopmentStore::Pay(const std::string& productIdentifier,
                                      const std::string& sessionId) {
    const TransactionData paid{
        .ProductId = productIdentifier, .Id = NewGuid(), .SessionId = sessionId};
    PurchaseSucceededEvent.Raise({productIdentifier, sessionId, paid});
    return paid;
}
