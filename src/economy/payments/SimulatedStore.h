// Stands in for a platform's store on this machine. It takes no real money, but does what real
// stores do: players may pay later, answers arrive when nobody waits for them, and everything may
// be reported twice.
#pragma once
#include "StoreLedger.h"
#include "economy/store/IPurchasingService.h"
#include "economy/store/InAppProduct.h"

struct IPaymentWindow;

class SimulatedStore : public IPurchasingService {
public:
    SimulatedStore(IPaymentWindow& window, std::string booksPath)
        : window_(window), ledger_(std::move(booksPath)) {}

    void Initialize(IPurchasingListener& listener, std::vector<ProductStoreInfo> products) override;
    void InitiatePurchase(const std::string& identifier, const std::string& sessionId) override;
    void FetchAdditionalProducts() override;
    void ConfirmPendingPurchase(const std::string& transactionId) override;

    const std::vector<Payment>& Payments() const { return ledger_.Payments(); }
    // Settles all payments that were left for later. problem is empty if that worked.
    Routine SettleDeferred(PaymentState state, EnumeratorResult<std::string> problem);
    void ReportAllAgain();  // reports each completed payment again, confirmed or not
    void SetReachable(bool reachable);
    // Sets whether payments name the purchase they are for. Not all stores do that.
    void SetReportsSessions(bool tells) { reportsSessions_ = tells; }

    bool IsBusy() const { return activeRoutines_ > 0; }
    bool IsWaitingForPlayer() const;

private:
    Routine Open(int turn, std::vector<ProductStoreInfo> products);
    Routine CompletePendingPayments();
    Routine WaitUntilReachable(EnumeratorResult<bool> reached);
    Routine Sell(std::string identifier, std::string sessionId);
    Routine Record(Payment payment);
    Routine ShowPaymentPending();
    Routine RefuseAsUnreachable(std::string identifier, std::string sessionId,
                                std::string why = "The store doesn't answer");
    Routine Confirm(std::string transactionId);
    Routine ReportOwedPurchases();
    void Report(const Payment& payment) const;
    void Refuse(const std::string& identifier, const std::string& sessionId,
                PurchaseFailureReason reason, const std::string& message = {}) const;
    // Nothing cuts this short: a payment goes on while the game restarts.
    void RunInBackground(Routine work);
    static Routine Count(int* atWork, Routine work);

    IPaymentWindow& window_;
    StoreLedger ledger_;
    IPurchasingListener* listener_ = nullptr;
    bool isOpen_ = false;
    int openCount_ = 0;  // number of the latest opening; it cancels earlier ones
    std::vector<ProductStoreInfo> products_;
    bool isReachable_ = true, reportsSessions_ = true;
    int activeRoutines_ = 0;
};
