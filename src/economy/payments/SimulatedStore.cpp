#include "SimulatedStore.h"

#include "IPaymentWindow.h"
#include "economy/store/PaymentSteps.h"
#include "economy/store/StoreLog.h"
#include "economy/store/Timeout.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/random/guid.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"
#include "ui/languages/LanguageCode.h"
#include "ui/languages/StringFormatter.h"

#include <algorithm>
#include <cmath>

static constexpr float connectionTimeout = 15;  // seconds

// In the format of real platforms: the store's own JSON document, as a string within another one.
static std::string ReceiptOf(const Payment& payment, bool tellsSession) {
    Json purchase = Json::Table({{"orderId", "SIM." + payment.id.substr(0, 8)},
                                 {"purchaseToken", payment.id},
                                 {"productId", payment.product}});
    if (tellsSession) purchase.Set("obfuscatedAccountId", payment.session);
    const Json payload =
        Json::Table({{"json", JsonSerializer::Encode(purchase)}, {"signature", "simulated"}});
    return JsonSerializer::Encode(Json::Table({{"Payload", JsonSerializer::Encode(payload)}}));
}

// Formats euros for the player's language, as real platforms do. Prices in other currencies stay as
// they are written.
static std::string FormatPrice(const ProductStoreInfo& product) {
    const auto price = ReadNumber<double>(product.Price);
    if (product.CurrencyCode != "EUR" || !price) return product.FormattedPrice;
    const LanguageCode language = L::CurrentLanguageCode();
    const bool hasPoint =
        StringFormatter::GetCulture(language).groupSeparator == std::string_view(",");
    const int cents = int(std::lround(*price * 100));
    const std::string number =
        Format("{0}{1}{2:D2}", cents / 100, hasPoint ? "." : ",", cents % 100);
    if (hasPoint) return "€" + number;
    constexpr auto noBreakBlank = "\u00A0";
    return language == LanguageCode::PT_BR ? "€" + (noBreakBlank + number)
                                           : number + noBreakBlank + "€";
}

void SimulatedStore::RunInBackground(Routine work) {
    FiberCtrl::Pool().Run(Count(&activeRoutines_, std::move(work)), StepOnce::Yes);
}

Routine SimulatedStore::Count(int* atWork, Routine work) {
    ++*atWork;
    co_yield OnExit([atWork] { --*atWork; });
    co_yield work;
}

bool SimulatedStore::IsWaitingForPlayer() const { return window_.IsWaiting(); }

// ---------------------------------------------------------------- start
void SimulatedStore::Initialize(IPurchasingListener& listener,
                                std::vector<ProductStoreInfo> products) {
    listener_ = &listener;
    isOpen_ = false;
    FiberCtrl::Pool().Run(Open(++openCount_, std::move(products)));
}

Routine SimulatedStore::Open(int turn, std::vector<ProductStoreInfo> products) {
    while (!isReachable_ && turn == openCount_) co_yield NextStep;
    const EnumeratorResult<std::string> problem;
    co_yield ledger_.Open(problem);
    co_yield CompletePendingPayments();
    if (turn != openCount_) co_return;
    if (!problem.value.empty()) co_return listener_->OnInitializeFailed(problem);
    products_ = std::move(products);
    for (ProductStoreInfo& product : products_) product.FormattedPrice = FormatPrice(product);
    isOpen_ = true;
    listener_->OnInitialized(products_);
    co_yield ReportOwedPurchases();
}

// Completes payments that have been pending for a day. If that can't be saved, the next start tries
// again.
Routine SimulatedStore::CompletePendingPayments() {
    // If the clock was set back, the payment's date can be far in the future.
    const auto isDue = [now = DateTime::UtcNow()](const Payment& payment) {
        return payment.state == PaymentState::later && (now - payment.madeAt).Days() != 0;
    };
    if (std::ranges::none_of(ledger_.Payments(), isDue)) co_return;
    const EnumeratorResult<std::string> problem;
    const auto complete = [isDue](std::vector<Payment>& all) {
        for (Payment& payment : all)
            if (isDue(payment)) payment.state = PaymentState::paid;
    };
    co_yield ledger_.Change(complete, problem);
    if (!problem.value.empty())
        Log::Warning(storeLog, "The store couldn't complete the pending payments: {0}",
                     problem.value);
}

Routine SimulatedStore::WaitUntilReachable(EnumeratorResult<bool> reached) {
    const Timeout limit(connectionTimeout);
    while (!isReachable_ && !limit.TimedOut()) co_yield NextStep;
    reached.value = isReachable_;
}

// ---------------------------------------------------------------- purchases
void SimulatedStore::InitiatePurchase(const std::string& identifier, const std::string& sessionId) {
    RunInBackground(Sell(identifier, sessionId));
}

void SimulatedStore::Refuse(const std::string& identifier, const std::string& sessionId,
                            PurchaseFailureReason reason, const std::string& message) const {
    listener_->OnPurchaseFailed({identifier, sessionId, reason, message});
}

Routine SimulatedStore::RefuseAsUnreachable(std::string identifier, std::string sessionId,
                                            std::string why) {
    co_yield window_.ShowMessage(L::Get("The store isn't answering. Nothing was paid."));
    Refuse(identifier, sessionId, PurchaseFailureReason::PurchasingUnavailable, why);
}

Routine SimulatedStore::ShowPaymentPending() {
    return window_.ShowMessage(
        L::Get("This payment is still pending. You'll get what you bought once it goes through."));
}

Routine SimulatedStore::Sell(std::string identifier, std::string sessionId) {
    using enum PurchaseFailureReason;
    co_yield NextStep;
    const EnumeratorResult<bool> reached;
    co_yield WaitUntilReachable(reached);
    if (!reached) {
        co_yield RefuseAsUnreachable(identifier, sessionId);
        co_return;
    }
    const auto product =
        std::ranges::find(products_, identifier, &ProductStoreInfo::ProductIdentifier);
    if (product == products_.end()) co_return Refuse(identifier, sessionId, ProductUnavailable);
    const auto isAny = [&](PaymentState state) {
        return std::ranges::any_of(ledger_.Payments(), [&](const Payment& one) {
            return one.product == identifier && one.state == state;
        });
    };
    const bool isForLater = isAny(PaymentState::later);
    if (isForLater) co_yield ShowPaymentPending();
    if (isForLater || isAny(PaymentState::paid))
        co_return Refuse(identifier, sessionId, ExistingPurchasePending);

    EnumeratorResult<PaymentAnswer> answer;
    co_yield window_.ShowPayment(*product, answer);
    if (answer == PaymentAnswer::Cancel) co_return Refuse(identifier, sessionId, UserCancelled);
    co_yield WaitUntilReachable(reached);
    if (!reached) {
        co_yield RefuseAsUnreachable(identifier, sessionId);
        co_return;
    }
    const PaymentState state = answer == PaymentAnswer::Pay     ? PaymentState::paid
                               : answer == PaymentAnswer::Later ? PaymentState::later
                                                                : PaymentState::declined;
    co_yield Record({NewGuid(), identifier, sessionId, state, DateTime::UtcNow()});
}

Routine SimulatedStore::Record(Payment payment) {
    const EnumeratorResult<std::string> problem;
    co_yield ledger_.Change([payment](std::vector<Payment>& all) { all.push_back(payment); },
                            problem);
    if (!problem.value.empty()) {
        co_yield RefuseAsUnreachable(payment.product, payment.session, problem);
        co_return;
    }
    if (payment.state == PaymentState::declined)
        co_yield window_.ShowMessage(L::Get("Your bank said no. Nothing was paid."));
    if (payment.state != PaymentState::later) co_return Report(payment);
    co_yield ShowPaymentPending();
    listener_->OnPurchaseDeferred(payment.product, payment.session);
}

void SimulatedStore::Report(const Payment& payment) const {
    if (!isOpen_ || !isReachable_) return;  // ReportOwedPurchases reports it later
    if (payment.state == PaymentState::declined)
        return listener_->OnPurchaseFailed({payment.product, payment.session,
                                            PurchaseFailureReason::PaymentDeclined, "",
                                            payment.id});
    ReachPaymentStep(PaymentStep::paid);
    listener_->ProcessPurchase({payment.product, payment.id, ReceiptOf(payment, reportsSessions_)});
}

void SimulatedStore::FetchAdditionalProducts() { RunInBackground(ReportOwedPurchases()); }

Routine SimulatedStore::ReportOwedPurchases() {
    co_yield NextStep;
    const std::vector<Payment> all = ledger_.Payments();
    for (const Payment& payment : all)
        if (payment.MustBeReported()) Report(payment);
}

void SimulatedStore::ConfirmPendingPurchase(const std::string& transactionId) {
    RunInBackground(Confirm(transactionId));
}

// If this can't be saved, the payment is reported to the game again.
Routine SimulatedStore::Confirm(std::string transactionId) {
    const EnumeratorResult<std::string> problem;
    const auto close = [transactionId](std::vector<Payment>& all) {
        for (Payment& payment : all) {
            if (payment.id != transactionId) continue;
            if (payment.state == PaymentState::paid) payment.state = PaymentState::confirmed;
            payment.isAcknowledged = true;
        }
    };
    co_yield ledger_.Change(close, problem);
    if (problem.value.empty()) co_return ReachPaymentStep(PaymentStep::confirmed);
    Log::Warning(storeLog, "The store couldn't save the confirmation of {0}: {1}", transactionId,
                 problem.value);
}

// ---------------------------------------------------------------- by command
Routine SimulatedStore::SettleDeferred(PaymentState state, EnumeratorResult<std::string> problem) {
    std::vector<Payment> settled = ledger_.Payments();
    std::erase_if(settled, [](const Payment& one) { return one.state != PaymentState::later; });
    const auto settle = [state](std::vector<Payment>& all) {
        for (Payment& payment : all)
            if (payment.state == PaymentState::later) payment.state = state;
    };
    co_yield ledger_.Change(settle, problem);
    if (!problem.value.empty()) co_return;
    for (Payment& payment : settled) {
        payment.state = state;
        Report(payment);
    }
}

void SimulatedStore::ReportAllAgain() {
    const std::vector<Payment> all = ledger_.Payments();
    for (const Payment& payment : all)
        if (payment.state == PaymentState::paid || payment.state == PaymentState::confirmed)
            Report(payment);
}

void SimulatedStore::SetReachable(bool reachable) {
    isReachable_ = reachable;
    if (reachable && isOpen_) RunInBackground(ReportOwedPurchases());
}
