// Lets the shop sell things for coins. Players who have too few can buy some first.
#pragma once
#include "IPurchaseHandler.h"
#include "IPurchasePriceFormatter.h"
#include "Purchase.h"

struct IInventoryService;
struct IShopViewFlowFactory;

// Offers the player more coins. Check afterwards whether there are enough.
struct ICoinPurchaseProvider {
    virtual ~ICoinPurchaseProvider() = default;
    virtual Routine TryGetMoreCoins(const CoinPurchase& coinPurchase) = 0;
};

// Asks the factory for a new flow on each call. It keeps a reference to the factory, which must
// therefore outlive it.
class CoinPurchaseProvider : public ICoinPurchaseProvider {
public:
    explicit CoinPurchaseProvider(IShopViewFlowFactory& shopViewFlowFactory)
        : shopViewFlowFactory_(shopViewFlowFactory) {}
    Routine TryGetMoreCoins(const CoinPurchase& coinPurchase) override;

private:
    IShopViewFlowFactory& shopViewFlowFactory_;
};

// Takes the price in one piece or not at all, so a failed purchase leaves no part payment to give
// back.
class CoinPurchaseHandler : public IPurchaseHandler {
public:
    CoinPurchaseHandler(IInventoryService& inventory, ICoinPurchaseProvider& provider)
        : inventory_(inventory), provider_(provider) {}

    const std::type_info& PurchaseType() const override { return typeid(CoinPurchase); }
    Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                     EnumeratorResult<CompletedPurchaseResult> result) override;

private:
    // The coroutine keeps the pointer and makes no copy, so the purchase must live until it has
    // ended. The tag is passed by value and lives in the coroutine.
    Routine Pay(const CoinPurchase* purchase, std::string analyticsTag,
                EnumeratorResult<CompletedPurchaseResult> result);
    // An equal balance is enough: 100 coins pay for a price of 100.
    bool CanAfford(const CoinPurchase& purchase) const;

    IInventoryService& inventory_;
    ICoinPurchaseProvider& provider_;
};

struct CoinPurchasePriceFormatterSource : IPurchasePriceFormatterSource {
    const std::type_info& PurchaseType() const override { return typeid(CoinPurchase); }
    std::string GetFormattedPrice(const Purchase& purchase) const override;
    float GetPrice(const Purchase& purchase) const override;
    // A price of 900 for 3 items gives 300. Amounts of different items are simply added up.
    float GetPricePerItem(const Purchase& purchase) const override {
        return PricePerItem(GetPrice(purchase), purchase);
    }
};

// Does its work in the constructor, which registers both members. The price formatter keeps a
// pointer to its source, so this object must stay at its address as long as prices are asked for.
struct CoinPurchasingSystem {
    CoinPurchasingSystem(IPurchaseHandlersRegistry& handlers,
                         IPurchasePriceFormatter& priceFormatter, IInventoryService& inventory,
                         ICoinPurchaseProvider& provider)
        : handler(inventory, provider) {
        handlers.RegisterPurchaseHandler(handler);
        priceFormatter.RegisterPriceFormatter(prices);
    }

    CoinPurchaseHandler handler;
    CoinPurchasePriceFormatterSource prices;
};
