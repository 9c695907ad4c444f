// Returns who is signed in, and signs players in and out with any registered kind of account.
#pragma once
#include "IExternalAccount.h"

struct IExternalAccountRepository {
    using LogoutOptions = ExternalAccountsSynchronization::LogoutOptions;

    virtual ~IExternalAccountRepository() = default;
    Event<const std::string&> AccountLoggedOut;  // an account of this type has lost its session

    virtual bool HasValidUser() const = 0;
    virtual bool IsAccountDetached() const = 0;
    virtual std::optional<ExternalUser> GetUser() const = 0;
    virtual std::vector<ExternalUser> GetFriendsUsers() const = 0;
    virtual bool IsSessionValid() const = 0;

    virtual Routine PerformLogin(std::string externalAccountType,
                                 EnumeratorResult<bool> result) = 0;
    virtual Routine PerformLogout(LogoutOptions options, EnumeratorResult<bool> result) = 0;
    virtual Routine PerformSilentLogout(LogoutOptions options, EnumeratorResult<bool> result) = 0;

    virtual std::optional<std::string> GetLoggedInAccountType() const = 0;
    virtual bool IsAccountTypeEnabled(std::string_view accountType) const = 0;  // by configuration
    virtual std::vector<IExternalAccount*> GetRegisteredAccountTypes() const = 0;
    virtual bool AreAllInitialized() const = 0;
    virtual bool IsAccountTypeSupported(std::string_view accountType) const = 0;
};
