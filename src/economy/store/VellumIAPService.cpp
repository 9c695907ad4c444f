#include "VellumIAPService.h"

#include "IProducts.h"
#include "StoreLog.h"
#include "Timeout.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/type_name.h"
#include "persistence/device/ActivityManager.h"

#include <algorithm>

namespace {
struct VellumIAPStoreProductsRequest : IStoreProductsRequest {
    explicit VellumIAPStoreProductsRequest(const VellumIAPService& service) : service(service) {}
    Routine Execute(std::vector<std::string>,
                    EnumeratorResult<RequestProductsResult> result) override {
        result.value = service.UpdateProducts();
        co_return;
    }
    const VellumIAPService& service;
};

// Has no time limit, because the player may take a while and the store always answers.
Routine AskForPayment(VellumIAPService* service, PurchaseSession session,
                      EnumeratorResult<StorePurchaseResult> result) {
    bool answered = false;
    const auto answer = [&](StorePurchaseResult given) {
        result.value = std::move(given);
        answered = true;
    };
    const std::string product = session.Product->Identifier();
    const Connection succeeded =
        service->OnPurchaseSucceededEvent.Connect([&](const TransactionData& paid) {
            const bool isOurs =
                paid.SessionId.empty() ? paid.ProductId == product : paid.SessionId == session.Id;
            if (isOurs && !answered) answer({PurchaseStatus::Succeeded, "", session.Id, paid});
        });
    const Connection failed =
        service->OnPurchaseFailedEvent.Connect([&](const PurchaseFailResult& failure) {
            if (failure.SessionId == session.Id && !answered)
                answer({failure.Status, failure.Message, session.Id});
        });
    // Coming back from the store's window doesn't count as a return to the game.
    ActivityManager::PushIgnoreNextOnResumeEventIfNoNewIntent();
    co_yield OnExit([service] {
        ActivityManager::PopIgnoreNextOnResumeEventIfNoNewIntent();
        service->ClearCurrentPurchase();
    });
    service->Purchase(session);
    while (!answered) co_yield NextStep;
}

struct VellumIAPStorePurchaseRequest : IStorePurchaseRequest {
    explicit VellumIAPStorePurchaseRequest(VellumIAPService& service) : service(service) {}
    Routine Execute(PurchaseSession session,
                    EnumeratorResult<StorePurchaseResult> result) override {
        return AskForPayment(&service, std::move(session), result);
    }
    VellumIAPService& service;
};

ProductStoreInfo ToStoreInfo(const InAppProduct& product) {
    return {.ProductIdentifier = product.KorvaneInfo.FullIdentifier(),
            .Title = product.KorvaneInfo.Title,
            .Description = product.KorvaneInfo.Description,
            .Price = Format("{0}", product.KorvaneInfo.Price),
            .CurrencyCode = product.KorvaneInfo.CurrencyCode,
            .FormattedPrice = product.KorvaneInfo.FormattedPrice};
}
}  // namespace

PurchaseStatus ToPurchaseStatus(PurchaseFailureReason reason) {
    if (reason == PurchaseFailureReason::ExistingPurchasePending)
        return PurchaseStatus::AnotherPurchaseInProgress;
    return reason == PurchaseFailureReason::UserCancelled ? PurchaseStatus::Cancelled
                                                          : PurchaseStatus::Failed;
}

// ---------------------------------------------------------------- connecting to the store
Routine VellumIAPService::WaitForStoreInitialization(float maxWaitTime,
                                                     EnumeratorResult<StoreResult> result) {
    if (!storeProducts_) {
        connectionError_.clear();
        std::vector<ProductStoreInfo> products;
        for (const auto& product : products_.GetConfigDefinedProducts())
            products.push_back(ToStoreInfo(*product));
        service_.Initialize(*this, std::move(products));
    }
    const Timeout limit(maxWaitTime);
    while (!storeProducts_ && connectionError_.empty() && !limit.TimedOut()) co_yield NextStep;
    if (!storeProducts_ && connectionError_.empty())
        Log::Error(storeLog, "The store doesn't answer");
    result.value = {storeProducts_.has_value(), storeProducts_ ? ""
                                                : connectionError_.empty()
                                                    ? "Initialization timed out."
                                                    : connectionError_};
}

void VellumIAPService::OnInitialized(std::vector<ProductStoreInfo> products) {
    Log::Debug(storeLog, "The store is ready, with {0} products", products.size());
    storeProducts_ = std::move(products);
    OnInitializationSucceededEvent.Raise();
}

void VellumIAPService::OnInitializeFailed(const std::string& reason) {
    Log::Error(storeLog, "The store can't be used: {0}", reason);
    connectionError_ = reason;
}

RequestProductsResult VellumIAPService::UpdateProducts() const {
    if (storeProducts_) return {{true, ""}, *storeProducts_};
    return {{false, "The store isn't ready."}, {}};
}

// ---------------------------------------------------------------- purchases
std::unique_ptr<IStoreProductsRequest> VellumIAPService::CreateProductsRequest() {
    return std::make_unique<VellumIAPStoreProductsRequest>(*this);
}

std::unique_ptr<IStorePurchaseRequest> VellumIAPService::CreatePurchaseRequest() {
    return std::make_unique<VellumIAPStorePurchaseRequest>(*this);
}

void VellumIAPService::Purchase(const PurchaseSession& session) {
    Log::Debug(storeLog, "Purchase of {0}", session.Product->Identifier());
    currentSessionId_ = session.Id;
    service_.InitiatePurchase(session.Product->Identifier(), session.Id);
}

// Listeners that keep records are notified before the current purchase.
void VellumIAPService::ProcessPurchase(const PurchasedProduct& purchase) {
    TransactionData transaction =
        TransactionData::GooglePlay(purchase.identifier, purchase.receipt);
    if (transaction.Id.empty()) transaction.Id = purchase.transactionId;
    if (transaction.Id.empty())
        return Log::Error(storeLog, "Ignored a payment for {0}, because it has no id",
                          purchase.identifier);
    PurchaseSucceededEvent.Raise({transaction.ProductId, transaction.SessionId, transaction});
    if (!wereGoodsGranted(transaction.Id)) OnPurchaseSucceededEvent.Raise(transaction);
}

void VellumIAPService::OnPurchaseFailed(const PurchaseFailure& failure) {
    using enum PurchaseFailureReason;
    const PurchaseStatus status = ToPurchaseStatus(failure.reason);
    const std::string reason(NameOfChoice(failure.reason));
    const std::string why = failure.message.empty() ? reason : reason + " - " + failure.message;
    constexpr auto notPaid = "Not paid: {0} - {1}";
    if (failure.reason == UserCancelled)
        Log::Info(storeLog, notPaid, failure.identifier, why);
    else
        Log::Warning(storeLog, notPaid, failure.identifier, why);
    if (failure.sessionId == currentSessionId_)
        OnPurchaseFailedEvent.Raise(
            {failure.sessionId, status, failure.message.empty() ? reason : failure.message});
    else if (status != PurchaseStatus::AnotherPurchaseInProgress)
        PurchaseRefusedEvent.Raise(
            {failure.identifier, failure.sessionId, {.Id = failure.transactionId}, status});
    if (failure.reason != ExistingPurchasePending && failure.reason != DuplicateTransaction) return;
    Log::Info(storeLog, "Asking the store again for open payments: {0}", failure.identifier);
    service_.FetchAdditionalProducts();
}

void VellumIAPService::OnPurchaseDeferred(const std::string& identifier,
                                          const std::string& sessionId) {
    Log::Info(storeLog, "To be paid later: {0}", identifier);
    OnPurchaseFailedEvent.Raise({sessionId, PurchaseStatus::Deferred, "The player pays later."});
}
