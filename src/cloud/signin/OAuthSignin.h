// Signs in with OpenID Connect, step by step. A stored session is passed to the bridge before
// the bridge is initialised.
#pragma once
#include "OAuthService.h"
#include "foundation/fibers/fiber.h"

struct GoogleSigninSetupData {
    std::string WebClientId, Scopes, OpenIdUrl;
};

class OAuthSignin final : public IGoogleSignin {
public:
    OAuthSignin(GoogleSigninSetupData data, IOAuthService& service);

    Routine Login(EnumeratorResult<LoginResult> result) override;
    Routine Logout(LogoutOptions options, EnumeratorResult<LogoutResult> result) override;
    Routine RefreshLogin(EnumeratorResult<RefreshResult> result) override;

    // "c.b.a:/oauth2redirect" for "a.b.c". The service refuses all other paths (IsLocalRedirectUri
    // in SignIn.cpp).
    static std::string GetRedirectUrl(std::string_view webClientId);

private:
    Routine EnsureInitialized();
    Routine Authorise();
    RefreshResult TokenExchangeResult() const;
    void LogTokenResult(std::string_view what) const;

    const GoogleSigninSetupData data_;
    IOAuthService& service_;
    Fiber initializing_;
};
