#include "Purchaser.h"

#include "IStore.h"
#include "StoreAnalytics.h"
#include "economy/store/InAppProduct.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

Routine Purchaser::Purchase(PurchaseSession session, EnumeratorResult<StorePurchaseResult> result) {
    if (isProcessing_) {
        result.value = {PurchaseStatus::Failed, "A purchase is already in progress.", session.Id};
        co_return;
    }
    isProcessing_ = true;
    co_yield OnExit([this] { isProcessing_ = false; });

    const auto request = requestFactory_.CreatePurchaseRequest();
    co_yield request->Execute(session, result);
    LogOutcome(session, result);
}

void Purchaser::LogOutcome(const PurchaseSession& session, const StorePurchaseResult& result) {
    const InAppProduct& product = *session.Product;
    if (result.Status == PurchaseStatus::Succeeded) {
        if (!user_.IsPayingUser())
            analytics_.LogFirstPurchase(
                {product.Identifier(), result.SessionId, result.TransactionData, result.Status});
        analytics_.LogPurchaseSucceeded(result.SessionId, product, result.TransactionData);
    }
    if (result.Status == PurchaseStatus::Failed)
        analytics_.LogPurchaseFailed(result.SessionId, product, result.Error);
    if (result.Status == PurchaseStatus::Cancelled)
        analytics_.LogPurchaseCancelled(result.SessionId, product, result.Error);
}
