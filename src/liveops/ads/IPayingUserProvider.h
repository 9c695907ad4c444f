// Whether the player counts as somebody who pays, and is spared full-screen ads.
#pragma once

struct IPayingUserProvider {
    virtual ~IPayingUserProvider() = default;
    virtual bool IsPayingUser() const = 0;
};
