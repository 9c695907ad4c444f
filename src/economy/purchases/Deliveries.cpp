#include "Deliveries.h"

#include "economy/store/PaymentSteps.h"
#include "economy/store/StoreContracts.h"
#include "economy/store/StoreLog.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"

bool Deliveries::WereGoodsGranted(const std::string& transactionId) const {
    return Contains(delivered_.Ids, transactionId);
}

void Deliveries::Add(const std::string& transactionId) {
    delivered_.Ids.push_back(transactionId);
    storage_.Save(delivered_);
}

void Deliveries::ConfirmWhenSaved(const std::string& transactionId) {
    ++confirming_;
    FiberCtrl::Pool().Run(Confirm(transactionId));
}

// Doesn't confirm the transaction until the goods are saved. If the game ends before that, the
// store reports the payment again.
Routine Deliveries::Confirm(std::string transactionId) {
    co_yield OnExit([this] { --confirming_; });
    const EnumeratorResult<WriteResult> result;
    co_yield KorvanePlayerPrefs::WriteNow(result);
    if (!result.value.written) {
        Log::Warning(storeLog, "The transaction {0} stays unconfirmed: {1}", transactionId,
                     result.value.reason);
        co_return FiberCtrl::Pool().Run(RetryConfirmation(std::move(transactionId)));
    }
    ReachPaymentStep(PaymentStep::written);
    confirmation_.Confirm(transactionId);
}

// Tries again later, when the disk may have space.
Routine Deliveries::RetryConfirmation(std::string transactionId) {
    co_yield FiberHelper::WaitForRealtime(10);
    ConfirmWhenSaved(transactionId);
}
