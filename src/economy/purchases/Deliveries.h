// Remembers for ever which transactions have been delivered: the store may tell of any of them
// again.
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
    // Once the disk has all that was changed up to the end of this frame.
    void ConfirmWhenWritten(const std::string& transactionId);
    bool IsConfirming() const { return confirming_ > 0; }

private:
    Routine Confirm(std::string transactionId);
    Routine ConfirmLater(std::string transactionId);

    ITransactionConfirmation& confirmation_;
    PlayerPrefsSignedString slot_{"KorvaneModules.InAppPurchase.Data", "DeliveredTransactions"};
    LocalStorageJSONObject<DeliveredTransactions> storage_{slot_};
    DeliveredTransactions delivered_ = storage_.Load();
    int confirming_ = 0;
};
