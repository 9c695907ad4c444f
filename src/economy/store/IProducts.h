// The products that we sell for money, with the store's data about them.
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
    // Finds a product by its full name. Null unless the store has confirmed it.
    virtual std::shared_ptr<const InAppProduct> GetProductFromIdentifier(
        std::string_view identifier) const = 0;
    virtual std::vector<std::shared_ptr<const InAppProduct>> GetConfigDefinedProducts() const = 0;
    // Keep the result for as long as you show prices: new prices wait until it has been released.
    virtual std::shared_ptr<void> LockPrices() const = 0;
};
