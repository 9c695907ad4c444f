// Offers a sign-in with OpenID Connect as routines, and stores its state.
#pragma once
#include "AuthenticationState.h"
#include "IGoogleSignin.h"
#include "JavaBridge.h"
#include "persistence/store/ILocalStorage.h"

struct OAuthConfiguration {
    std::string OpenIdUrl;  // the issuer
    std::string WebClientId, RedirectUrl;
    std::string Scopes;  // separated by spaces
};

// The form in which the state is saved. Without a value, there is no session.
struct AuthenticationStorageDTO {
    // The leading colons are needed because the member has the same name as its type.
    std::optional<::AuthenticationState> AuthenticationState;

    // Saved sessions use this key, so they wouldn't be found under another one.
    void Members(MemberList& m) { m("authenticationState", AuthenticationState); }
};

// Reads the slot once, when it's created, and then answers from memory. Changes that others make
// to the slot aren't noticed. The slot must outlive this object.
class AuthenticationStorage {
public:
    explicit AuthenticationStorage(ILocalStorageObject<AuthenticationStorageDTO>& slot)
        : slot_(slot), stored_(slot.Load()) {}

    const std::optional<AuthenticationState>& Get() const { return stored_.AuthenticationState; }
    void Set(std::optional<AuthenticationState> state);

private:
    ILocalStorageObject<AuthenticationStorageDTO>& slot_;
    AuthenticationStorageDTO stored_;
};

// The steps build on each other: Initialize, Authenticate, ExchangeToken. If a stored state with
// tokens is pushed before Initialize, RefreshToken can follow directly.
struct IOAuthService {
    virtual ~IOAuthService() = default;
    virtual Routine Initialize(OAuthConfiguration configuration) = 0;
    virtual bool IsInitialized() const = 0;
    virtual Routine Authenticate() = 0;
    virtual bool IsAuthenticationSuccessful() const = 0;
    virtual std::string GetAuthenticationError() const = 0;  // empty if there is none
    virtual Routine ExchangeToken() = 0;
    virtual Routine RefreshToken() = 0;
    // Also tells the result of RefreshToken, because both steps are judged by the token response
    // in the state.
    virtual bool IsTokenExchangeSuccessful() const = 0;
    virtual std::string GetTokenExchangeError() const = 0;
    virtual AuthorizationErrorCode GetAuthorizationErrorCode() const = 0;
    virtual bool HasOAuthData() const = 0;
    virtual void PushToNative() = 0;      // passes the stored state to the bridge
    virtual void UpdateFromNative() = 0;  // stores the state that the bridge has now
    virtual void Delete() = 0;
    virtual std::optional<GoogleUser> GetUserInformation() const = 0;
};

// Holds references only, so the owner must create the bridge and the storage first and destroy
// them last.
class OAuthService final : public IOAuthService {
public:
    OAuthService(JavaBridge& bridge, AuthenticationStorage& storage)
        : bridge_(bridge), storage_(storage) {}

    Routine Initialize(OAuthConfiguration configuration) override;
    bool IsInitialized() const override { return bridge_.IsInitialized(); }
    Routine Authenticate() override;
    bool IsAuthenticationSuccessful() const override;
    std::string GetAuthenticationError() const override;
    Routine ExchangeToken() override;
    Routine RefreshToken() override;
    bool IsTokenExchangeSuccessful() const override;
    std::string GetTokenExchangeError() const override;
    AuthorizationErrorCode GetAuthorizationErrorCode() const override;
    // Also true for a state that holds just an error, so it doesn't mean that the player is signed
    // in.
    bool HasOAuthData() const override { return storage_.Get().has_value(); }
    void PushToNative() override;
    void UpdateFromNative() override;
    void Delete() override;
    std::optional<GoogleUser> GetUserInformation() const override;

private:
    JavaBridge& bridge_;
    AuthenticationStorage& storage_;
};
