// Where the simulated store asks the player for money.
#pragma once
#include "economy/store/InAppProduct.h"
#include "foundation/fwd.h"

enum class PaymentAnswer { None, Pay, Later, Decline, Cancel };

struct IPaymentWindow {
    virtual ~IPaymentWindow() = default;
    // A window that somebody else has closed was cancelled.
    virtual Routine Ask(ProductStoreInfo product, EnumeratorResult<PaymentAnswer> answer) = 0;
    virtual Routine Tell(std::string words) = 0;  // until the player has read them
    virtual bool IsWaiting() const = 0;
};
