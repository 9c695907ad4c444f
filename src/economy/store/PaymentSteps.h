// The steps of a payment. The program may be killed between any two of them, and still nothing is
// lost or given twice. Tests and developers try that with crashAtPaymentStep.
#pragma once
#include "foundation/records/members.h"

#include <optional>

NAMED_ENUM(PaymentStep,
           recorded,  // the record of the purchase is saved; the store isn't asked yet
           asked,     // the store's window is open
           paid,      // the store has recorded the payment; the game isn't notified yet
           told,      // the game has been notified
           granted,   // the goods are granted and noted, but not saved yet
           written,   // all of that is saved
           confirmed  // the store has saved the game's confirmation
)

// If set, the process ends at this step of the next payment, as if it was killed.
inline std::optional<PaymentStep> crashAtPaymentStep;
void ReachPaymentStep(PaymentStep step);
