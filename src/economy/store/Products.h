// Keeps all configured products, and a list of those that the store has confirmed.
#pragma once
#include "IProducts.h"

#include <map>
#include <string>

class Products : public IProducts {
public:
    bool HasStoreReadyProducts() const override { return !storeProducts_.empty(); }
    void UpdateFromStoreInfo(const std::vector<ProductStoreInfo>& downloadedProducts) override;
    void UpdateFromConfig(const IAPConfig& config) override;
    std::shared_ptr<const InAppProduct> GetProductFromIdentifier(
        std::string_view identifier) const override;
    std::vector<std::shared_ptr<const InAppProduct>> GetConfigDefinedProducts() const override {
        return {configured_.begin(), configured_.end()};
    }

    std::shared_ptr<void> LockPrices() const override;
    bool ArePricesLocked() const { return !priceLock_.expired(); }

    // Call this before the game connects to the store again.
    void ClearStoreProducts() { storeProducts_.clear(); }

private:
    std::vector<std::shared_ptr<InAppProduct>> configured_;  // in the order of the configuration
    std::map<std::string, std::shared_ptr<InAppProduct>, std::less<>> storeProducts_;
    mutable std::weak_ptr<void> priceLock_;
};
