// Tells the player that they were signed out, since the game doesn't know their way to sign in any
// more.
#pragma once
#include "foundation/fibers/routine.h"

struct IUserNotification {
    virtual ~IUserNotification() = default;
    virtual Routine NotifyUserLogoutFromUnsupportedAccountType() = 0;
};
