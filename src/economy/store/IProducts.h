// The catalogue: what we sell for money, and what the store knows of it.
#pragma once
#include "foundation/events/event.h"

#include <memory>
#include <string_view>
#include <vector>

class InAppProduct;
struct IAPConfig;
struct ProductStoreInfo;

struct IProducts {
    virtual ~IProducts() = default;
    Event<> StoreProductsUpdated;  // the store has confirmed at least one product

    virtual bool HasStoreReadyProducts() const = 0;
    virtual void UpdateFromStoreInfo(const std::vector<ProductStoreInfo>& downloadedProducts) = 0;
    virtual void UpdateFromConfig(const IAPConfig& products) = 0;
    // By its full name, and only if the store has confirmed it. Or none.
    virtual std::shared_ptr<const InAppProduct> GetProductFromIdentifier(
        std::string_view identifier) const = 0;
    virtual std::vector<std::shared_ptr<const InAppProduct>> GetConfigDefinedProducts() const = 0;
    // Whoever shows prices keeps this as long: newer ones wait until nobody has it any more.
    virtual std::shared_ptr<void> HoldPrices() const = 0;
};
