// What the simulated store remembers: a file of its own beside the game's saves, so that no backup
// undoes a payment.
#pragma once
#include "engine/files/save_pair.h"
#include "foundation/fibers/routine.h"
#include "foundation/fwd.h"
#include "foundation/records/members.h"

#include <memory>
#include <vector>

NAMED_ENUM(PaymentState, later, paid, confirmed, declined)

struct Payment {
    std::string id, product, session;
    PaymentState state = PaymentState::later;
    bool isClosed = false;  // the game knows that it was declined

    // The game has to be told of it.
    bool IsOwed() const {
        return state == PaymentState::paid || (state == PaymentState::declined && !isClosed);
    }
    void Members(MemberList& m);
};

class StoreBooks {
public:
    explicit StoreBooks(std::string path) : file_(std::make_shared<SavePair>(std::move(path))) {}

    // Beside the main thread. An empty answer: it went well.
    Routine Open(EnumeratorResult<std::string> problem);
    // All or nothing: what the disk didn't take hasn't happened. One change comes after the other.
    Routine Change(std::function<void(std::vector<Payment>&)> change,
                   EnumeratorResult<std::string> problem);

    const std::vector<Payment>& Payments() const { return payments_; }

private:
    Routine TakeTurn();

    std::shared_ptr<SavePair> file_;  // the worker has it too
    std::vector<Payment> payments_;
    bool atWork_ = false, isOpen_ = false;
};
