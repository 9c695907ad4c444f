#include "PaymentCommands.h"

#include "SimulatedStore.h"
#include "economy/purchases/InAppPurchaseSystem.h"
#include "economy/shop/PendingIapPurchases.h"
#include "economy/store/PaymentSteps.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

namespace {
NAMED_ENUM(StoreAnswer, pay, decline)
NAMED_ENUM(StoreSwitch, on, off)

std::string KeysOf(const std::vector<std::string>& products) {
    std::string text;
    for (const std::string& product : products)
        text += " " + InAppProductKorvaneInfo::KeyOf(product);
    return text;
}

void PrintPayments(const std::vector<Payment>& payments, const std::vector<std::string>& active,
                   const std::vector<SerializablePurchase>& records) {
    for (const Payment& payment : payments)
        PrintLine(Format("payment {0} {1} {2}", payment.id,
                         InAppProductKorvaneInfo::KeyOf(payment.product),
                         NameOfChoice(payment.state)));
    std::vector<std::string> pending;
    for (const SerializablePurchase& record : records) pending.push_back(record.IapIdentifier);
    if (!pending.empty()) PrintLine("pending" + KeysOf(pending));
    if (!active.empty()) PrintLine("active" + KeysOf(active));
    if (pending.empty() && active.empty()) PrintLine("none");
}

Routine Settle(Commands* commands, SimulatedStore* store, PaymentState state) {
    const EnumeratorResult<std::string> problem;
    co_yield store->SettleDeferred(state, problem);
    if (!problem.value.empty()) commands->Fail(problem);
}
}  // namespace

PaymentCommands::PaymentCommands(Commands& commands, SimulatedStore& store,
                                 InAppPurchaseSystem& purchases,
                                 const PendingIapPurchases& pending) {
    commands.Add(
        "Store.Print",
        "Prints the store's payments, then the products whose payments the game is waiting for",
        [&] { PrintPayments(store.Payments(), purchases.activePurchases.All(), pending.All()); });
    commands.Add("Store.Settle", "Settles all payments that were left for later", {{"answer"}},
                 [&](StoreAnswer answer) {
                     return Settle(
                         &commands, &store,
                         answer == StoreAnswer::pay ? PaymentState::paid : PaymentState::declined);
                 });
    commands.Add("Store.Repeat", "Makes the store report each payment again, confirmed or not",
                 [&store] { store.ReportAllAgain(); });
    commands.Add("Store.DieAt", "Ends the program at this step of the next payment, as if killed",
                 {{"step"}}, [](PaymentStep step) { crashAtPaymentStep = step; });
    commands.Add("Store.Reachable", "Makes the store reachable or unreachable", {{"switch"}},
                 [&store](StoreSwitch to) { store.SetReachable(to == StoreSwitch::on); });
    commands.Add("Store.Sessions", "Sets whether payments name the purchase that they were for",
                 {{"switch"}},
                 [&store](StoreSwitch to) { store.SetReportsSessions(to == StoreSwitch::on); });
    commands.Add("Store.AnswerAtOnce",
                 "Ends all purchases of this run at once, with this status and no payment window",
                 {{"status"}},
                 [&purchases](PurchaseStatus status) { purchases.ForceStatus(status); });
}
