// Stands in for a platform's store on this machine: it asks for money that nobody has to have, and
// does to the game what stores do. Players pay later, answers come when nobody waits for them, and
// everything may be told twice.
#pragma once
#include "StoreBooks.h"
#include "economy/store/IPurchasingService.h"
#include "economy/store/InAppProduct.h"

struct IPaymentWindow;

class SimulatedStore : public IPurchasingService {
public:
    SimulatedStore(IPaymentWindow& window, std::string booksPath)
        : window_(window), books_(std::move(booksPath)) {}

    void Initialize(IPurchasingListener& listener, std::vector<ProductStoreInfo> products) override;
    void InitiatePurchase(const std::string& identifier, const std::string& sessionId) override;
    void FetchAdditionalProducts() override;
    void ConfirmPendingPurchase(const std::string& transactionId) override;

    const std::vector<Payment>& Payments() const { return books_.Payments(); }
    // Makes up its mind about all that was left for later. An empty answer: it went well.
    Routine Settle(PaymentState state, EnumeratorResult<std::string> problem);
    void Repeat();  // tells of each payment once more, confirmed or not
    void SetReachable(bool reachable);
    // Whether payments say for which purchase they were. Not all stores do.
    void TellSessions(bool tells) { tellsSessions_ = tells; }

    bool IsAtWork() const { return atWork_ > 0; }
    bool IsWaitingForPlayer() const;

private:
    Routine Open(int turn, std::vector<ProductStoreInfo> products);
    Routine WaitUntilReachable(EnumeratorResult<bool> reached);
    Routine Sell(std::string identifier, std::string sessionId);
    Routine Enter(Payment payment);
    Routine TellThatItIsOpen();
    Routine RefuseWithoutAnswer(std::string identifier, std::string sessionId,
                                std::string why = "The store doesn't answer");
    Routine Confirm(std::string transactionId);
    Routine TellOwed();
    void Tell(const Payment& payment) const;
    void Refuse(const std::string& identifier, const std::string& sessionId,
                PurchaseFailureReason reason, const std::string& message = {}) const;
    // Nobody ends it in the middle: a payment goes on while the game begins anew.
    void Work(Routine work);
    static Routine Count(int* atWork, Routine work);

    IPaymentWindow& window_;
    StoreBooks books_;
    IPurchasingListener* listener_ = nullptr;
    bool stands_ = false;
    int openings_ = 0;  // the last one counts
    std::vector<ProductStoreInfo> products_;
    bool isReachable_ = true, tellsSessions_ = true;
    int atWork_ = 0;
};
