/*
 * Takes payments through the store and reads prices from its products. A payment is first recorded
 * as pending, then the store's flow runs, and its answer decides whether the record stays, is
 * marked or is removed. After a success, OnRewardsGranted removes the record once the goods have
 * been granted. A record that stays can still be matched to a payment that arrives late.
 */
#include "IAPPurchaseHandler.h"

#include "IShop.h"
#include "PendingIapPurchases.h"
#include "economy/purchases/IDeliveries.h"
#include "economy/purchases/IStore.h"
#include "economy/store/IProducts.h"
#include "economy/store/InAppProduct.h"
#include "economy/store/PurchaseResults.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

Routine IAPPurchaseHandler::Purchase(const ::Purchase& purchase, std::string analyticsTag,
                                     EnumeratorResult<CompletedPurchaseResult> result) {
    return PurchaseInStore(&dynamic_cast<const IAPPurchase&>(purchase), std::move(analyticsTag),
                           result);
}

// After a success the record stays until the goods are granted.
Routine IAPPurchaseHandler::PurchaseInStore(const IAPPurchase* purchase, std::string analyticsTag,
                                            EnumeratorResult<CompletedPurchaseResult> result) {
    // Set before the first exit, so that an unknown product and each answer other than Succeeded
    // count as failures.
    result.value = CompletedPurchaseResult::FailedPurchaseResult();
    const auto product = products_.GetProductFromIdentifier(purchase->FullIAPIdentifier());
    if (!product) co_return;

    const PurchaseSession session{product};
    // Must come before DoPurchase. If the game ends during the payment, the saved record still
    // tells which goods belong to this session.
    pending_.Add({.AnalyticsTag = std::move(analyticsTag),
                  .IapIdentifier = product->Identifier(),
                  .SessionId = session.Id,
                  .GameItems = purchase->Rewards});
    const auto flow = flows_.CreatePurchaseFlow();
    const EnumeratorResult<StorePurchaseResult> bought;
    co_yield flow->DoPurchase(session, bought);

    const StorePurchaseResult& answer = bought;
    // An open payment may still succeed, so its record has to survive although the result says
    // failure. IsOpen is tested before the two marks, so a closed payment is removed and never
    // marked. An open one with another status keeps its record unchanged.
    if (answer.Status == PurchaseStatus::Succeeded)
        result.value = {true, answer.TransactionData.Id, session.Id, product->Identifier()};
    else if (!answer.IsOpen())
        pending_.Remove(session.Id);
    else if (answer.Status == PurchaseStatus::AnotherPurchaseInProgress)
        pending_.MarkAsRefused(session.Id);
    else if (answer.Status == PurchaseStatus::Deferred)
        pending_.MarkAsForLater(session.Id);
}

void IAPPurchaseHandler::OnRewardsGranted(const CompletedPurchaseResult& result) {
    // Must not happen before the grant: if the game ended in between, the record of the goods
    // would be gone. The product and session come from the result that PurchaseInStore filled in.
    pending_.RemoveEnded(result.IAPIdentifier, result.SessionId);
    deliveries_.OnGoodsGranted(result.IAPIdentifier, result.TransactionDataId);
}

// ---------------------------------------------------------------- prices
static std::shared_ptr<const InAppProduct> FindProduct(const IProducts& products,
                                                       const Purchase& purchase) {
    // The shared pointer that is returned keeps the product alive while the caller reads its
    // price. Callers must check it for null.
    const auto* const paidInStore = dynamic_cast<const IAPPurchase*>(&purchase);
    return products.GetProductFromIdentifier(paidInStore ? paidInStore->FullIAPIdentifier() : "");
}

std::string IAPPurchasePriceFormatterSource::GetFormattedPrice(const Purchase& purchase) const {
    const auto product = FindProduct(products_, purchase);
    return product ? product->FormattedPrice() : "-";
}

float IAPPurchasePriceFormatterSource::GetPrice(const Purchase& purchase) const {
    // An unknown product gets 0, so in comparisons it looks like a free one. Only the formatted
    // price shows the difference.
    const auto product = FindProduct(products_, purchase);
    return product ? float(product->GetParsedLocalPrice()) : 0;
}
