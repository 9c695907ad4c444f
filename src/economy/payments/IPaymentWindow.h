// The window in which the simulated store asks the player for money.
#pragma once
#include "economy/store/InAppProduct.h"
#include "foundation/fwd.h"

enum class PaymentAnswer { None, Pay, Later, Decline, Cancel };

struct IPaymentWindow {
    virtual ~IPaymentWindow() = default;
    // The answer is Cancel if the window is closed in any other way.
    virtual Routine ShowPayment(ProductStoreInfo product,
                                EnumeratorResult<PaymentAnswer> answer) = 0;
    // Ends when the player has dismissed the message.
    virtual Routine ShowMessage(std::string words) = 0;
    virtual bool IsWaiting() const = 0;
};
