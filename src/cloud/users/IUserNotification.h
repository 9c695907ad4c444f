// Tells players that they were signed out, because the game no longer supports their kind of
// account.
#pragma once
#include "foundation/fibers/routine.h"

struct IUserNotification {
    virtual ~IUserNotification() = default;
    virtual Routine NotifyUserLogoutFromUnsupportedAccountType() = 0;
};
