// Whether the player has paid for anything. Paying players get no full-screen ads.
#pragma once

struct IPayingUserProvider {
    virtual ~IPayingUserProvider() = default;
    virtual bool IsPayingUser() const = 0;
};
