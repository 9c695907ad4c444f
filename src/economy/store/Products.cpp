#include "Products.h"

#include "IAPConfig.h"

#include <algorithm>

void Products::UpdateFromConfig(const IAPConfig& config) {
    if (config.InAppProducts.empty()) return;
    std::vector<std::shared_ptr<InAppProduct>> products;
    const auto findIn = [](const auto& list, const InAppProductKorvaneInfo& info) {
        const auto found = std::ranges::find(list, info.Identifier, [](const auto& product) {
            return product->KorvaneInfo.Identifier;
        });
        return found == list.end() ? nullptr : *found;
    };
    for (const InAppProductKorvaneInfo& info : config.InAppProducts) {
        const bool repeated = findIn(products, info) != nullptr;
        auto product = findIn(repeated ? products : configured_, info);
        if (!product) product = std::make_shared<InAppProduct>(info);
        product->KorvaneInfo = info;
        if (!repeated) products.push_back(std::move(product));
    }
    configured_ = std::move(products);
}

void Products::UpdateFromStoreInfo(const std::vector<ProductStoreInfo>& downloadedProducts) {
    decltype(storeProducts_) confirmed;
    for (const auto& product : configured_) {
        const std::string identifier = product->Identifier();
        for (const ProductStoreInfo& info : downloadedProducts)
            if (!identifier.empty() && info.ProductIdentifier == identifier) {
                product->StoreInfo = info;
                confirmed[identifier] = product;
            }
    }
    if (confirmed.empty()) return;
    storeProducts_ = std::move(confirmed);
    StoreProductsUpdated.Raise();
}

std::shared_ptr<const InAppProduct> Products::GetProductFromIdentifier(
    std::string_view identifier) const {
    const auto found = storeProducts_.find(identifier);
    return found == storeProducts_.end() ? nullptr : found->second;
}

std::shared_ptr<void> Products::LockPrices() const {
    std::shared_ptr<void> held = priceLock_.lock();
    if (!held) priceLock_ = held = std::make_shared<char>();
    return held;
}
