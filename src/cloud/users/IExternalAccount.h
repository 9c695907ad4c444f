// A way to sign in, such as the pass that is shown in the browser. Each kind registers once, while
// modules are built; who signed in first of them counts as the player.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The person, as the way to sign in knows them. What it doesn't know is empty.
struct ExternalUser {
    std::string DisplayName, FirstName, LastName;
    std::string Id;  // there
    std::string Email;
    std::string AccessToken;  // a secret: the service takes it as proof
    std::string AccountType;  // "google"
};

namespace ExternalAccountsSynchronization {
struct LogoutOptions {
    bool LogoutEverywhere = true;
    std::optional<std::string> LogoutFromAccountType = {};  // none: the one that counts now
};
}  // namespace ExternalAccountsSynchronization

struct IExternalAccount {
    using LogoutOptions = ExternalAccountsSynchronization::LogoutOptions;

    virtual ~IExternalAccount() = default;
    Event<> AccountLoggedOut;  // the session was ended elsewhere

    virtual std::string AccountType() const = 0;  // its key, unlike all others
    virtual bool IsAccountSupportedOnPlatform() const = 0;
    virtual bool HasValidUser() const = 0;
    virtual bool IsInitialized() const = 0;
    virtual bool IsSessionValid() const = 0;
    virtual std::optional<ExternalUser> GetUser() const = 0;
    virtual std::vector<ExternalUser> GetFriendsUsers() const = 0;

    // All set the result to true when it's done.
    virtual Routine DoLogin(EnumeratorResult<bool> result) = 0;
    virtual Routine DoLogout(LogoutOptions options, EnumeratorResult<bool> result) = 0;
    virtual Routine DoSilentLogout(LogoutOptions options, EnumeratorResult<bool> result) = 0;
};

// Marks a kind whose players aren't synchronised. Any other one that is signed in comes first.
struct IDetachedAccount {
    virtual ~IDetachedAccount() = default;
};

struct IExternalAccountRegistry {
    virtual ~IExternalAccountRegistry() = default;
    // It must live as long as the program. Two of one type are an error.
    virtual void RegisterExternalAccount(IExternalAccount& account) = 0;
};
