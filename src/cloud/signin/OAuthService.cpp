/*
 * Turns the bridge's callbacks into routines that a fiber can wait for, and keeps a stored copy of
 * the sign-in state. When a routine ends, the bridge has called back, but the step may still have
 * failed. The outcome is in the stored state, which takes over the bridge's state when
 * UpdateFromNative is called. So callers run a step, call UpdateFromNative, and then ask whether
 * it succeeded. GetUserInformation asks the bridge directly.
 */
#include "OAuthService.h"

#include "foundation/records/json_serializer.h"

#include <atomic>

namespace {
// The bridge may call back on another thread, and even after this routine has ended.
Routine WaitForCallback(std::function<void(JavaBridge::Callback)> begin) {
    // The callback shares ownership of the flag, so a late call still writes to valid memory.
    const auto isDone = std::make_shared<std::atomic<bool>>(false);
    begin([isDone] { *isDone = true; });
    while (!*isDone) co_yield NextStep;
}
}  // namespace

void AuthenticationStorage::Set(std::optional<AuthenticationState> state) {
    // Compares the encoded text, so a difference counts if it would also be saved.
    AuthenticationStorageDTO changed{std::move(state)};
    // Most starts bring the same state again, so there is nothing to write.
    if (JsonSerializer::Encode(changed) == JsonSerializer::Encode(stored_)) return;
    stored_ = std::move(changed);
    slot_.Save(stored_);
}

Routine OAuthService::Initialize(OAuthConfiguration configuration) {
    // The lambda owns a copy of the configuration, because it can run after this function has
    // returned.
    return WaitForCallback([bridge = &bridge_, configuration](JavaBridge::Callback done) {
        bridge->InitializeSDK(configuration.OpenIdUrl, configuration.WebClientId,
                              configuration.RedirectUrl, configuration.Scopes, std::move(done));
    });
}

Routine OAuthService::Authenticate() {
    return WaitForCallback([bridge = &bridge_](JavaBridge::Callback done) {
        bridge->PerformAuthentication(std::move(done));
    });
}

Routine OAuthService::ExchangeToken() {
    return WaitForCallback([bridge = &bridge_](JavaBridge::Callback done) {
        bridge->PerformTokenExchange(std::move(done));
    });
}

Routine OAuthService::RefreshToken() {
    return WaitForCallback([bridge = &bridge_](JavaBridge::Callback done) {
        bridge->PerformTokenRefresh(std::move(done));
    });
}

// ---------------------------------------------------------------- the stored state
bool OAuthService::IsAuthenticationSuccessful() const {
    return storage_.Get() && storage_.Get()->AuthorizationResponse;
}

bool OAuthService::IsTokenExchangeSuccessful() const {
    return storage_.Get() && storage_.Get()->TokenResponse;
}

std::string OAuthService::GetAuthenticationError() const {
    if (!storage_.Get() || !storage_.Get()->AuthorizationException) return "";
    return storage_.Get()->AuthorizationException->Error.value_or("");
}

std::string OAuthService::GetTokenExchangeError() const {
    // The state has one exception for both steps. If there is a token response, this returns an
    // empty text, though GetAuthorizationErrorCode still returns the code of an exception beside
    // it.
    return IsTokenExchangeSuccessful() ? "" : GetAuthenticationError();
}

AuthorizationErrorCode OAuthService::GetAuthorizationErrorCode() const {
    if (!storage_.Get() || !storage_.Get()->AuthorizationException)
        return AuthorizationErrorCode::NONE;
    return AuthorizationErrorCode(storage_.Get()->AuthorizationException->Code);
}

// ---------------------------------------------------------------- exchange with the bridge
void OAuthService::PushToNative() {
    bridge_.SetAuthorizationObject(
        HasOAuthData() ? std::optional(JsonSerializer::Encode(*storage_.Get())) : std::nullopt);
}

void OAuthService::UpdateFromNative() {
    const auto json = bridge_.GetAuthorizationObject();
    if (!json) return storage_.Set({});
    // Text that can't be decoded leaves the stored state as it was.
    if (auto state = JsonSerializer::Decode<AuthenticationState>(*json))
        storage_.Set(std::move(*state));
}

void OAuthService::Delete() {
    // Both copies must go. If the bridge kept its own, the next UpdateFromNative would bring the
    // session back.
    storage_.Set({});
    bridge_.SetAuthorizationObject({});
}

std::optional<GoogleUser> OAuthService::GetUserInformation() const {
    const auto json = bridge_.GetUserInformation();
    // A missing answer becomes an error too, so that one check covers both cases.
    const auto user = json ? JsonSerializer::Decode<UserInformation>(*json)
                           : std::expected<UserInformation, std::string>(std::unexpected(""));
    if (!user) return {};
    // Missing claims become empty strings. AccessToken carries the ID token.
    return GoogleUser{.DisplayName = user->Name.value_or(""),
                      .FirstName = user->GivenName.value_or(""),
                      .LastName = user->FamilyName.value_or(""),
                      .Id = user->Subject.value_or(""),
                      .Email = user->Email.value_or(""),
                      .AccessToken = user->IdToken.value_or("")};
}
