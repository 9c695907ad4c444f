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

void PrintBooks(const std::vector<Payment>& payments, const std::vector<std::string>& active,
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
    co_yield store->Settle(state, problem);
    if (!problem.value.empty()) commands->Fail(problem);
}
}  // namespace

PaymentCommands::PaymentCommands(Commands& commands, SimulatedStore& store,
                                 InAppPurchaseSystem& purchases,
                                 const PendingIapPurchases& pending) {
    commands.Add("Store.Print", "The store's books, then what the game waits for", [&] {
        PrintBooks(store.Payments(), purchases.activePurchases.All(), pending.All());
    });
    commands.Add("Store.Settle", "The store decides on everything that was left for later",
                 {{"answer"}}, [&](StoreAnswer answer) {
                     return Settle(
                         &commands, &store,
                         answer == StoreAnswer::pay ? PaymentState::paid : PaymentState::declined);
                 });
    commands.Add("Store.Repeat", "The store tells of each payment once more, confirmed or not",
                 [&store] { store.Repeat(); });
    commands.Add("Store.DieAt",
                 "The next payment ends the program at this step, as if it was killed", {{"step"}},
                 [](PaymentStep step) { paymentsDieAt = step; });
    commands.Add("Store.Reachable", "Whether the store answers", {{"switch"}},
                 [&store](StoreSwitch to) { store.SetReachable(to == StoreSwitch::on); });
    commands.Add("Store.Sessions", "Whether the store says which purchase a payment was for",
                 {{"switch"}},
                 [&store](StoreSwitch to) { store.TellSessions(to == StoreSwitch::on); });
    commands.Add("Store.AnswerAtOnce",
                 "For this run purchases end at once in this way, without window and books",
                 {{"status"}},
                 [&purchases](PurchaseStatus status) { purchases.AnswerAtOnce(status); });
}
