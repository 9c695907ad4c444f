// Signs in with the platform's own SDK instead of a browser.
#pragma once
#include "GoogleSignInSdk.h"
#include "IGoogleSignin.h"
#include "OAuthSignin.h"

namespace GoogleSigninServices {
// GoogleSignin::Login unpacks this by position, so a change in the order of members must be made
// there too.
struct LoginResult {
    bool Cancelled = false, Faulted = false;
    // Set only if the login was neither cancelled nor faulted.
    std::optional<GoogleSignInUser> Result;
    std::string ErrorStatus, ErrorMessage;  // if Faulted; the status is a name or "Unknown"
};

// Also unpacked by position, in GoogleSignin::RefreshLogin. Whoever fills it must set Faulted if
// Result is empty, because the user is then read without a check.
struct RefreshResult {
    bool Faulted = false;
    std::optional<GoogleSignInUser> Result;
    // Kept as a code, unlike in LoginResult, because the state of the session is chosen by it.
    // Empty if the SDK gave none.
    std::optional<GoogleSignInStatusCode> ErrorStatus;
    std::string ErrorMessage;
};
}  // namespace GoogleSigninServices

// The results of Login and Refresh may be read only after the routine has ended.
struct IGoogleSigninService {
    virtual ~IGoogleSigninService() = default;
    virtual void SetConfiguration(GoogleSignInConfiguration configuration) = 0;
    virtual Routine Login(EnumeratorResult<GoogleSigninServices::LoginResult> result) = 0;
    virtual void Logout() = 0;
    virtual void Disconnect() = 0;
    virtual Routine Refresh(EnumeratorResult<GoogleSigninServices::RefreshResult> result) = 0;
};

// Hides the polling of tasks, so that GoogleSignin can simply wait for a routine.
class GoogleSigninService final : public IGoogleSigninService {
public:
    explicit GoogleSigninService(IGoogleSignInSdk& sdk) : sdk_(sdk) {}
    void SetConfiguration(GoogleSignInConfiguration configuration) override {
        sdk_.Configure(std::move(configuration));
    }
    Routine Login(EnumeratorResult<GoogleSigninServices::LoginResult> result) override;
    void Logout() override { sdk_.SignOut(); }
    void Disconnect() override { sdk_.Disconnect(); }
    Routine Refresh(EnumeratorResult<GoogleSigninServices::RefreshResult> result) override;

private:
    // Not owned: the SDK must outlive this object and its running routines.
    IGoogleSignInSdk& sdk_;
};

class GoogleSignin final : public IGoogleSignin {
public:
    GoogleSignin(const GoogleSigninSetupData& data, IGoogleSigninService& service);
    Routine Login(EnumeratorResult<LoginResult> result) override;
    Routine Logout(LogoutOptions options, EnumeratorResult<LogoutResult> result) override;
    Routine RefreshLogin(EnumeratorResult<RefreshResult> result) override;

private:
    // Not owned either, and already used in the constructor.
    IGoogleSigninService& service_;
};

// For platforms where nobody can sign in.
class NullSignin final : public IGoogleSignin {
public:
    Routine Login(EnumeratorResult<LoginResult> result) override;
    Routine Logout(LogoutOptions options, EnumeratorResult<LogoutResult> result) override;
    Routine RefreshLogin(EnumeratorResult<RefreshResult> result) override;
};
