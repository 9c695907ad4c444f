// Accounts of the type "apple", with which players can also sign in. This type isn't offered unless
// a command turns it on for a run.
#pragma once
#include "AppleSignin.h"
#include "cloud/users/IExternalAccount.h"

class AppleAccount final : public IExternalAccount {
public:
    AppleAccount(IAppleSignin& signin, IAppleEvents& events)
        : signin_(signin),
          loggedOut_(events.AccountLoggedOut.Connect([this] { AccountLoggedOut.Raise(); })) {}

    std::string AccountType() const override { return "apple"; }
    bool IsAccountSupportedOnPlatform() const override { return signin_.IsPlatformSupported(); }
    bool HasValidUser() const override { return signin_.GetAppleUser().has_value(); }
    bool IsInitialized() const override { return true; }
    bool IsSessionValid() const override { return signin_.HasValidCredentials(); }
    std::optional<ExternalUser> GetUser() const override;
    std::vector<ExternalUser> GetFriendsUsers() const override;

    Routine DoLogin(EnumeratorResult<bool> result) override;
    Routine DoLogout(LogoutOptions options, EnumeratorResult<bool> result) override;
    Routine DoSilentLogout(LogoutOptions options, EnumeratorResult<bool> result) override {
        return DoLogout(std::move(options), result);
    }

private:
    IAppleSignin& signin_;
    Connection loggedOut_;
};

// The versions of the operating system that can sign in with this account.
struct AppleSigninSupport {
    static constexpr int MIN_SUPPORTED_MAJOR_VERSION = 13;
    static bool IsVersionSupported(std::string_view version);
};
