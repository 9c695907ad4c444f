/*
 * Runs a sign-in as a chain of routines: initialise, authenticate, exchange the tokens. Login
 * stops at the first step that fails, while RefreshLogin skips the browser and needs a stored
 * token response. After each step with the bridge, UpdateFromNative must run before the service is
 * asked for success or errors, or the answers would describe the state before that step. Failures
 * are returned in the result, like successes.
 */
#include "OAuthSignin.h"

#include "SigninLog.h"
#include "foundation/text/strings.h"

OAuthSignin::OAuthSignin(GoogleSigninSetupData data, IOAuthService& service)
    : data_(std::move(data)), service_(service) {
    // Must come before the initialisation, which ends with UpdateFromNative. Otherwise the
    // bridge's empty state would replace the stored session.
    if (service_.HasOAuthData()) service_.PushToNative();
    // Login and RefreshLogin also wait for EnsureInitialized, so if this attempt fails, they try
    // again.
    initializing_.Start(EnsureInitialized());
}

std::string OAuthSignin::GetRedirectUrl(std::string_view webClientId) {
    std::string reversed;
    // Puts each part in front of the earlier ones: for "a.b.c", the text grows from "a" to "b.a"
    // to "c.b.a".
    for (const std::string_view part : Split(webClientId, '.'))
        reversed = std::string(part) + (reversed.empty() ? "" : "." + reversed);
    return reversed + ":/oauth2redirect";
}

Routine OAuthSignin::EnsureInitialized() {
    if (service_.IsInitialized()) co_return;
    Log::Info(googleSigninLog, "Initializing SDK...");
    co_yield service_.Initialize(
        {data_.OpenIdUrl, data_.WebClientId, GetRedirectUrl(data_.WebClientId), data_.Scopes});
    if (!service_.IsInitialized())
        co_return Log::Info(googleSigninLog, "Sdk initialization failed");
    Log::Info(googleSigninLog, "Sdk initialization completed");
    service_.UpdateFromNative();
}

// ---------------------------------------------------------------- signing in
Routine OAuthSignin::Login(EnumeratorResult<LoginResult> result) {
    co_yield EnsureInitialized();
    if (!service_.IsInitialized()) {
        result.value = {{false, "Failed initializing SDK"}, {}};
        co_return;
    }
    co_yield Authorise();
    if (!service_.IsAuthenticationSuccessful()) {
        result.value = {{false, service_.GetAuthenticationError()}, {}};
        co_return;
    }
    Log::Info(googleSigninLog, "Starting Token Exchange...");
    co_yield service_.ExchangeToken();
    service_.UpdateFromNative();
    LogTokenResult("exchange");
    // LoginResult has no refresh state, so the assignment drops it and keeps the success, the
    // error and the user.
    result.value = TokenExchangeResult();
}

Routine OAuthSignin::Authorise() {
    Log::Info(googleSigninLog, "Starting Authentication...");
    co_yield service_.Authenticate();
    service_.UpdateFromNative();
    const std::string error = service_.GetAuthenticationError();
    // A missing user is only logged here. Login decides by the authorization response alone.
    if (service_.GetUserInformation() && service_.IsAuthenticationSuccessful())
        Log::Info(googleSigninLog, "Authentication success");
    else
        Log::Info(googleSigninLog, "Authentication failed: {0}",
                  error.empty() ? "Google User is null" : error);
}

void OAuthSignin::LogTokenResult(std::string_view what) const {
    if (service_.IsTokenExchangeSuccessful())
        Log::Info(googleSigninLog, "Token {0} success", what);
    else
        Log::Info(googleSigninLog, "Token {0} failed: {1}", what, service_.GetTokenExchangeError());
}

IGoogleSignin::RefreshResult OAuthSignin::TokenExchangeResult() const {
    using enum RefreshResult::State;
    const bool hasTokens = service_.IsTokenExchangeSuccessful();
    // Tested before the tokens below, because the state may still hold an earlier token response
    // when the service refuses the grant. With neither tokens nor this code, the result is
    // Unknown, so that other failures don't look like a withdrawn consent.
    const bool isRevoked =
        service_.GetAuthorizationErrorCode() == AuthorizationErrorCode::TOKEN_INVALID_GRANT;
    return {{{hasTokens, service_.GetTokenExchangeError()}, service_.GetUserInformation()},
            isRevoked   ? Revoked
            : hasTokens ? Refreshed
                        : Unknown};
}

// ---------------------------------------------------------------- refreshing, signing out
Routine OAuthSignin::RefreshLogin(EnumeratorResult<RefreshResult> result) {
    co_yield EnsureInitialized();
    if (!service_.IsInitialized() || !service_.IsTokenExchangeSuccessful()) {
        // Unknown rather than Revoked, because a player without a session hasn't withdrawn
        // anything.
        result.value = {{{false, "No refresh token"}, {}}, RefreshResult::State::Unknown};
        co_return;
    }
    Log::Info(googleSigninLog, "Starting Token Refresh...");
    co_yield service_.RefreshToken();
    service_.UpdateFromNative();
    LogTokenResult("refresh");
    result.value = TokenExchangeResult();
}

Routine OAuthSignin::Logout(LogoutOptions, EnumeratorResult<LogoutResult> result) {
    // Signs out on this machine only, by clearing the storage and the bridge. No request is
    // awaited, so the result is a success.
    service_.Delete();
    result.value = {{true, ""}};
    // Makes this function a coroutine, which it must be to return a Routine without a return
    // statement.
    co_return;
}
