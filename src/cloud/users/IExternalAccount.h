// A way to sign in, such as the Harbour Pass. Each kind registers once, usually while modules are
// created. The first one with a valid session determines who the player is, except for an
// IDetachedAccount, which comes last.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The player's data from their external account. Unknown members are empty.
struct ExternalUser {
    std::string DisplayName, FirstName, LastName;
    std::string Id;  // of the external account
    std::string Email;
    std::string AccessToken;  // a secret, which proves to the service who the player is
    std::string AccountType;  // "google"
};

namespace ExternalAccountsSynchronization {
struct LogoutOptions {
    bool LogoutEverywhere = true;
    std::optional<std::string> LogoutFromAccountType = {};  // not set: the current one
};
}  // namespace ExternalAccountsSynchronization

struct IExternalAccount {
    using LogoutOptions = ExternalAccountsSynchronization::LogoutOptions;

    virtual ~IExternalAccount() = default;
    Event<> AccountLoggedOut;  // the session was ended elsewhere

    // A unique key. Also add it to UserSettingsProvider::ExternalAccountType, otherwise the game
    // calls the account "Unknown" when it asks whose progress to keep.
    virtual std::string AccountType() const = 0;
    virtual bool IsAccountSupportedOnPlatform() const = 0;
    virtual bool HasValidUser() const = 0;
    virtual bool IsInitialized() const = 0;
    virtual bool IsSessionValid() const = 0;
    virtual std::optional<ExternalUser> GetUser() const = 0;
    virtual std::vector<ExternalUser> GetFriendsUsers() const = 0;

    // All of these set the result to true if they succeed.
    virtual Routine DoLogin(EnumeratorResult<bool> result) = 0;
    virtual Routine DoLogout(LogoutOptions options, EnumeratorResult<bool> result) = 0;
    virtual Routine DoSilentLogout(LogoutOptions options, EnumeratorResult<bool> result) = 0;
};

// Marks a kind of account whose data isn't synchronised. If the player is also signed in with an
// ordinary kind, that one is used instead.
struct IDetachedAccount {
    virtual ~IDetachedAccount() = default;
};

struct IExternalAccountRegistry {
    virtual ~IExternalAccountRegistry() = default;
    // The account must live as long as the program. Throws if its type is already registered.
    virtual void RegisterExternalAccount(IExternalAccount& account) = 0;
};
