// The simulated store's record of payments, in a file of its own next to the game's saves, so that
// restoring a backup undoes no payment.
#pragma once
#include "engine/files/save_pair.h"
#include "foundation/fibers/routine.h"
#include "foundation/fwd.h"
#include "foundation/records/members.h"
#include "foundation/time/date.h"

#include <memory>
#include <vector>

// Saved as numbers, so add new states at the end. Otherwise old payments change their state.
// SimulatedStore::Report treats every state except "declined" as a purchase.
NAMED_ENUM(PaymentState, later, paid, confirmed, declined)

struct Payment {
    std::string id, product, session;
    PaymentState state = PaymentState::later;
    DateTime madeAt;              // UTC; the earliest possible date in records from older versions
    bool isAcknowledged = false;  // the game has acknowledged the outcome

    // True if the outcome is known, but the game hasn't acknowledged it yet.
    bool MustBeReported() const {
        return state == PaymentState::paid || (state == PaymentState::declined && !isAcknowledged);
    }
    void Members(MemberList& m);
};

class StoreLedger {
public:
    explicit StoreLedger(std::string path) : file_(std::make_shared<SavePair>(std::move(path))) {}

    // Reads the file on another thread. problem is empty if that worked.
    Routine Open(EnumeratorResult<std::string> problem);
    // Keeps the change only if it could be saved. Changes run one after another.
    Routine Change(std::function<void(std::vector<Payment>&)> change,
                   EnumeratorResult<std::string> problem);

    // Confirmed payments are only kept for developer commands.
    const std::vector<Payment>& Payments() const { return payments_; }

private:
    Routine Lock();

    std::shared_ptr<SavePair> file_;  // shared with the worker thread
    std::vector<Payment> payments_;
    bool isLocked_ = false, isOpen_ = false;
};
