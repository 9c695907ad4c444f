// The way of a payment. Between any two of its steps the program may end, and nothing is lost or
// given twice: tests and developers try it.
#pragma once
#include "foundation/records/members.h"

#include <optional>

NAMED_ENUM(PaymentStep,
           recorded,  // the disk has what the player will be owed; the store isn't asked yet
           asked,     // the store's window stands
           paid,      // the store has it in its books; the game doesn't know
           told,      // the game knows
           granted,   // the goods, and the note that they were given, are in this frame's values
           written,   // the disk has both
           confirmed  // the store knows that all has arrived
)

// Here the process ends next time, as if it was killed.
inline std::optional<PaymentStep> paymentsDieAt;
void ReachPaymentStep(PaymentStep step);
