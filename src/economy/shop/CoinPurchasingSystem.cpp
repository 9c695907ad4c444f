/*
 * Takes payment in coins and works out coin prices. Purchase checks the kind of purchase and hands
 * over to Pay, which offers more coins if there are too few, reads the balance again and then
 * consumes the price.
 */
#include "CoinPurchasingSystem.h"

#include "IShop.h"
#include "IShopViewFlowFactory.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/fibers/enumerator_result.h"

// ---------------------------------------------------------------- more coins
static Routine VisitShop(std::shared_ptr<IFlow> shop) { co_yield shop->Run(); }

// Passes the whole price and not the missing part: with 30 coins and a price of 100, the flow gets
// 100. VisitShop holds the flow in its coroutine, which keeps it alive until Run has ended.
Routine CoinPurchaseProvider::TryGetMoreCoins(const CoinPurchase& coinPurchase) {
    return VisitShop(shopViewFlowFactory_.CreateFlow(coinPurchase.CoinPrice));
}

// ---------------------------------------------------------------- paying
bool CoinPurchaseHandler::CanAfford(const CoinPurchase& purchase) const {
    return inventory_.GetAmount(InventoryItem::Coin) >= purchase.CoinPrice;
}

Routine CoinPurchaseHandler::Purchase(const ::Purchase& purchase, std::string analyticsTag,
                                      EnumeratorResult<CompletedPurchaseResult> result) {
    // Another kind of purchase throws std::bad_cast here, before there is a routine.
    return Pay(&dynamic_cast<const CoinPurchase&>(purchase), std::move(analyticsTag), result);
}

Routine CoinPurchaseHandler::Pay(const CoinPurchase* purchase, std::string analyticsTag,
                                 EnumeratorResult<CompletedPurchaseResult> result) {
    if (!CanAfford(*purchase)) co_yield provider_.TryGetMoreCoins(*purchase);
    // The player may have come back without enough coins, so the balance decides again. If it's
    // still too low, nothing is consumed.
    result.value.Success = CanAfford(*purchase);
    if (result.value.Success)
        inventory_.Consume(InventoryItem::Coin, purchase->CoinPrice, analyticsTag);
}

// ---------------------------------------------------------------- prices
std::string CoinPurchasePriceFormatterSource::GetFormattedPrice(const Purchase& purchase) const {
    // Casting a pointer gives null for another kind of purchase, so the price becomes "0" and
    // nothing is thrown.
    const auto* const forCoins = dynamic_cast<const CoinPurchase*>(&purchase);
    return std::to_string(forCoins ? forCoins->CoinPrice : 0);
}

float CoinPurchasePriceFormatterSource::GetPrice(const Purchase& purchase) const {
    const auto* const forCoins = dynamic_cast<const CoinPurchase*>(&purchase);
    return forCoins ? float(forCoins->CoinPrice) : 0;
}
