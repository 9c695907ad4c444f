// The player's account at the service, as this device remembers it.
#pragma once
#include "CloudUser.h"
#include "foundation/events/event.h"

struct IUserCache {
    virtual ~IUserCache() = default;
    virtual const CloudUser* GetUser() const = 0;  // null while nobody is signed in
    bool HasValidUser() const { return GetUser() != nullptr; }
};

struct IUserEvents {
    virtual ~IUserEvents() = default;
    Event<const CloudUser*> UserChanged;  // another one from now on; null: nobody any more
    Event<const CloudUser*> UserUpdated;  // the same one, with new data
    Event<const CloudUser*> UserExpired;  // the service doesn't take the sign-in's token any more;
                                          // null where nobody was signed in so far
};
