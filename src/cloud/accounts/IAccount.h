// Who the player is to others: the account with which they are logged in.
#pragma once
#include "foundation/events/event.h"

#include <string>
#include <string_view>

struct ExternalUser {
    std::string id;  // on the platform
};

struct IAccount {
    virtual ~IAccount() = default;
    Event<> LoggedIn, LoggedOut;

    virtual bool IsUserLoggedIn() const = 0;
    virtual bool IsLoggedInToPlatform(std::string_view platform) const = 0;  // "google", "apple"
    virtual const ExternalUser* GetExternalUser() const = 0;                 // or null
};
