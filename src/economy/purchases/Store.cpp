#include "Store.h"

#include "ActivePurchases.h"
#include "DeferredPurchaseScheduler.h"
#include "Purchaser.h"
#include "StoreAnalytics.h"
#include "economy/store/InAppProduct.h"
#include "economy/store/PaymentSteps.h"
#include "economy/store/ProductUpdater.h"
#include "economy/store/StoreLog.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

static constexpr LogCategory updatesLog{"InAppPurchases"};  // products, not payments
static constexpr float MAX_WAIT_TIME = 15;  // seconds, once for the store and once for its products

StorePurchaseResult Store::AlreadyInProgress() {
    return {PurchaseStatus::AnotherPurchaseInProgress, "In App Purchase already in progress."};
}

Routine Store::Purchase(PurchaseSession session, EnumeratorResult<StorePurchaseResult> result) {
    if (isSessionActive_) {
        result.value = AlreadyInProgress();
        co_return;
    }
    isSessionActive_ = true;
    co_yield OnExit([this] { isSessionActive_ = false; });
    parts_.analytics.LogPurchaseStarted(session.Id, *session.Product);

    const std::string identifier = session.Product->Identifier();
    const EnumeratorResult<StoreResult> ready;
    co_yield Prepare(ready);
    const bool isFirst = ready.value.Succeeded && parts_.activePurchases.Add(identifier);
    if (ready.value.Succeeded) co_yield WriteRecords(ready);
    if (!ready.value.Succeeded) {
        if (isFirst) parts_.activePurchases.Remove(identifier);
        parts_.analytics.LogPurchaseFailed(session.Id, *session.Product, ready.value.Error);
        result.value = {PurchaseStatus::Failed, ready.value.Error, session.Id};
        co_return;
    }
    ReachPaymentStep(PaymentStep::recorded);
    co_yield parts_.purchaser.Purchase(session, result);
    Complete(session, result, isFirst);
}

Routine Store::Prepare(EnumeratorResult<StoreResult> result) {
    co_yield parts_.initializer.WaitForStoreInitialization(MAX_WAIT_TIME, result);
    if (result.value.Succeeded)
        co_yield parts_.productUpdater.EnsureStoreProductsIsReceived(MAX_WAIT_TIME, result);
}

// Players are told of a full disk only once. But here they have just pressed a button, so they are
// told again, unless that has happened within the last second.
Routine Store::WriteRecords(EnumeratorResult<StoreResult> result) {
    const EnumeratorResult<WriteResult> writing;
    co_yield KorvanePlayerPrefs::WriteNow(writing);
    result.value = {writing.value.written, writing.value.reason};
    if (writing.value.written) co_return;
    co_yield NextStep;  // failed saves are reported at the end of a frame
    if (frameClock.unscaledTime - lastSaveFailureTime_ > 1)
        KorvanePlayerPrefs::SaveFailed.Raise(writing.value.reason);
}

// After a success the product stays an active purchase until the goods are granted, in this same
// frame. It also stays one if the store may still report a payment for it, for example because the
// player pays later.
void Store::Complete(const PurchaseSession& session, const StorePurchaseResult& result,
                     bool isFirstForProduct) {
    const std::string identifier = session.Product->Identifier();
    const bool succeeded = result.Status == PurchaseStatus::Succeeded;
    if (succeeded) ReachPaymentStep(PaymentStep::told);
    if (!succeeded && !result.IsOpen() && isFirstForProduct)
        parts_.activePurchases.Remove(identifier);
    if (succeeded && !parts_.user.IsPayingUser()) parts_.user.MarkAsPayingUser();
    parts_.scheduler.OnActivePurchaseCompleted(
        {identifier, result.SessionId, result.TransactionData, result.Status});
    if (succeeded)
        PurchaseSucceededEvent.Raise(
            {identifier, float(session.Product->KorvaneInfo.Price), result.SessionId});
}

Routine Store::UpdateStoreProducts(EnumeratorResult<StoreResult> result) {
    Log::Info(updatesLog, "Updating store products.");
    co_yield parts_.initializer.WaitForStoreInitialization(MAX_WAIT_TIME, result);
    if (result.value.Succeeded) co_yield parts_.productUpdater.UpdateProducts(result);
}
