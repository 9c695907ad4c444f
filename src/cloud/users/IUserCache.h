// The player's account on the service, as this device has stored it.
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
    Event<const CloudUser*> UserChanged;  // a different player has signed in; null: signed out
    Event<const CloudUser*> UserUpdated;  // new data for the same user
    // The service no longer accepts the token of the sign-in. Null if nobody was signed in.
    Event<const CloudUser*> UserExpired;
};
