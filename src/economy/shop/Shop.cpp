/*
 * Carries out purchases by passing each one to the handler for its type and granting the rewards
 * if that handler reports success. Shop logs the start, runs the handler as a nested routine, then
 * distributes the rewards, tells the handler and logs the completion. A failed purchase ends right
 * after the handler, without rewards or a completion event. Both result types go through this one
 * path.
 */
#include "Shop.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/CommonPresents.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

#include <stdexcept>

// ---------------------------------------------------------------- handlers
void PurchaseHandlersRegistry::RegisterPurchaseHandler(IPurchaseHandler& purchaseHandler) {
    const std::type_info& type = purchaseHandler.PurchaseType();
    // emplace leaves an existing entry alone, so a second handler for the same type throws and the
    // first stays in use.
    if (!handlers_.emplace(type, &purchaseHandler).second)
        throw std::invalid_argument(Format(
            "A purchase handler with currency type `{0}` has already been added", NameOf(type)));
}

IPurchaseHandler& PurchaseHandlersRegistry::GetPurchaseHandler(
    const std::type_info& purchaseType) const {
    const auto found = handlers_.find(purchaseType);
    if (found != handlers_.end()) return *found->second;
    throw std::invalid_argument(
        Format("Purchase handler with currency type `{0}` could not be found",
               SimpleNameOf(purchaseType)));
}

Routine FreePurchaseHandler::Purchase(const ::Purchase&, std::string,
                                      EnumeratorResult<CompletedPurchaseResult> result) {
    result.value = CompletedPurchaseResult::SuccessfulPurchaseResult();
    co_return;
}

// ---------------------------------------------------------------- shop
// No frame may end between the handler's success and OnRewardsGranted, so that payment and goods
// are saved together.
Routine Shop::PurchaseInternal(const ::Purchase* purchase, std::string analyticsTag,
                               EnumeratorResult<CompletedPurchaseResult> result) {
    analytics_.LogPurchaseStarted(*purchase, analyticsTag);
    // typeid of the dereferenced pointer gives the purchase's runtime type. The match is exact: a
    // subclass of a registered type needs a handler of its own.
    IPurchaseHandler& handler = handlers_.GetPurchaseHandler(typeid(*purchase));
    co_yield handler.Purchase(*purchase, analyticsTag, result);
    if (!result.value.Success) co_return;
    const std::string& payment = result.value.TransactionDataId;
    // The grant is named after the payment if there is one, otherwise after the purchase itself.
    distributor_.Distribute(
        {purchase->Rewards, analyticsTag,
         payment.empty() ? purchase->CommonName : Inventory::NameOfPayment(payment)});
    handler.OnRewardsGranted(result.value);
    analytics_.LogPurchaseCompleted(
        *purchase, {analyticsTag, result.value.SessionId, result.value.TransactionDataId}, false);
}

Routine Shop::PurchaseInternal(const ::Purchase* purchase, std::string analyticsTag,
                               EnumeratorResult<PurchaseResult> result) {
    // Relies on copies of an EnumeratorResult sharing one value: the inner routine fills its copy
    // and the outcome is read here.
    const EnumeratorResult<CompletedPurchaseResult> completed;
    co_yield PurchaseInternal(purchase, std::move(analyticsTag), completed);
    result.value.Success = completed.value.Success;
}
