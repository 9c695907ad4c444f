// Remembers all delivered transactions for ever, because the store may report any of them again.
#pragma once
#include "foundation/fwd.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <vector>

struct ITransactionConfirmation;

struct DeliveredTransactions {
    std::vector<std::string> Ids;
    void Members(MemberList& m) { m("ids", Ids); }
};

class Deliveries {
public:
    explicit Deliveries(ITransactionConfirmation& confirmation) : confirmation_(confirmation) {}

    void Add(const std::string& transactionId);
    bool WereGoodsGranted(const std::string& transactionId) const;
    // Confirms the transaction once everything that was changed up to the end of this frame is
    // saved.
    void ConfirmWhenSaved(const std::string& transactionId);
    bool IsConfirming() const { return confirming_ > 0; }

private:
    Routine Confirm(std::string transactionId);
    Routine RetryConfirmation(std::string transactionId);

    ITransactionConfirmation& confirmation_;
    PlayerPrefsSignedString slot_{"KorvaneModules.InAppPurchase.Data", "DeliveredTransactions"};
    LocalStorageJSONObject<DeliveredTransactions> storage_{slot_};
    DeliveredTransactions delivered_ = storage_.Load();
    int confirming_ = 0;
};
