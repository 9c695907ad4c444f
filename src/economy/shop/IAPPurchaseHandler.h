// Handles purchases that are paid through the store.
#pragma once
#include "IPurchaseHandler.h"
#include "IPurchasePriceFormatter.h"
#include "Purchase.h"

class PendingIapPurchases;
struct IDeliveries;
struct IProducts;
struct IPurchaseFlowFactory;

// Starts store payments and closes their records. The result carries the product and session from
// Purchase to OnRewardsGranted, so the caller has to pass back the result it received, or the
// record won't be found.
class IAPPurchaseHandler : public IPurchaseHandler {
public:
    IAPPurchaseHandler(const IProducts& products, IPurchaseFlowFactory& flows,
                       PendingIapPurchases& pending, IDeliveries& deliveries)
        : products_(products), flows_(flows), pending_(pending), deliveries_(deliveries) {}

    const std::type_info& PurchaseType() const override { return typeid(IAPPurchase); }
    Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                     EnumeratorResult<CompletedPurchaseResult> result) override;
    void OnRewardsGranted(const CompletedPurchaseResult& result) override;

private:
    // The coroutine reads the purchase through this pointer, so the purchase must outlive it.
    Routine PurchaseInStore(const IAPPurchase* purchase, std::string analyticsTag,
                            EnumeratorResult<CompletedPurchaseResult> result);

    const IProducts& products_;
    IPurchaseFlowFactory& flows_;
    // Shared with DeferredIapPurchases, which settles the payments that are left open here.
    PendingIapPurchases& pending_;
    IDeliveries& deliveries_;
};

// Formats the store's own price, or "-" if the store doesn't know the product.
class IAPPurchasePriceFormatterSource : public IPurchasePriceFormatterSource {
public:
    explicit IAPPurchasePriceFormatterSource(const IProducts& products) : products_(products) {}
    const std::type_info& PurchaseType() const override { return typeid(IAPPurchase); }
    std::string GetFormattedPrice(const Purchase& purchase) const override;
    float GetPrice(const Purchase& purchase) const override;
    // A price of 6 for 3 items gives 2. An unknown product has the price 0, and so 0 per item as
    // well.
    float GetPricePerItem(const Purchase& purchase) const override {
        return PricePerItem(GetPrice(purchase), purchase);
    }

private:
    const IProducts& products_;
};
