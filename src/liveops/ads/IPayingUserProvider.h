// Tells whether this is a paying player, who doesn't get any full-screen ads.
#pragma once

struct IPayingUserProvider {
    virtual ~IPayingUserProvider() = default;
    virtual bool IsPayingUser() const = 0;
};
