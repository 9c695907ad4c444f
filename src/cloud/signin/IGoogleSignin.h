// A way to sign in with a pass: in the browser, directly, or not at all.
#pragma once
#include "cloud/users/IExternalAccount.h"
#include "foundation/records/members.h"

struct GoogleUser {
    std::string DisplayName, FirstName, LastName, Id, Email;
    std::string AccessToken;  // the id token
    std::string PictureUrl;

    bool operator==(const GoogleUser&) const = default;
    void Members(MemberList& m) {
        m("DisplayName", DisplayName);
        m("FirstName", FirstName);
        m("LastName", LastName);
        m("Id", Id);
        m("Email", Email);
        m("AccessToken", AccessToken);
        m("PictureUrl", PictureUrl);
    }
};

namespace GoogleSynchronization {
struct Result {
    bool Success = false;
    std::string Error;  // why it failed; may be empty
};

struct LoginResult : Result {
    std::optional<::GoogleUser> GoogleUser;
};

struct LogoutResult : Result {};

struct RefreshResult : LoginResult {
    enum class State : std::uint8_t {
        Unknown,    // couldn't be checked: the session stays as it is
        Refreshed,  // may have new data for the user
        Revoked     // the player has withdrawn their consent
    };
    State RefreshState = State::Unknown;
};
}  // namespace GoogleSynchronization

struct IGoogleSignin {
    using LoginResult = GoogleSynchronization::LoginResult;
    using LogoutResult = GoogleSynchronization::LogoutResult;
    using RefreshResult = GoogleSynchronization::RefreshResult;
    using LogoutOptions = ExternalAccountsSynchronization::LogoutOptions;

    virtual ~IGoogleSignin() = default;
    virtual Routine Login(EnumeratorResult<LoginResult> result) = 0;
    virtual Routine Logout(LogoutOptions options, EnumeratorResult<LogoutResult> result) = 0;
    virtual Routine RefreshLogin(EnumeratorResult<RefreshResult> result) = 0;
};
