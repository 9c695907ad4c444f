// Whether anything goes on between the game and the store.
#pragma once

struct IPaymentActivity {
    virtual ~IPaymentActivity() = default;
    virtual bool IsBusy() const = 0;
};
