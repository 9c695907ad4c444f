// Signs players in with OpenID Connect, in whatever way the platform offers. The caller only has to
// make the calls in the right order, see OAuthSignin. Each callback is called exactly once, on any
// thread. After that, the getters have the outcome.
#pragma once
#include <functional>
#include <optional>
#include <string>

struct JavaBridge {
    using Callback = std::function<void()>;

    virtual ~JavaBridge() = default;
    virtual void InitializeSDK(std::string openIdUrl, std::string clientId, std::string redirectId,
                               std::string scope, Callback callback) = 0;
    virtual bool IsInitialized() const = 0;

    virtual void PerformAuthentication(Callback callback) = 0;  // the player signs in
    virtual void PerformTokenExchange(Callback callback) = 0;
    virtual void PerformTokenRefresh(Callback callback) = 0;

    // An AuthenticationState as JSON. Not set before the first sign-in, or after signing out.
    virtual std::optional<std::string> GetAuthorizationObject() const = 0;
    virtual void SetAuthorizationObject(const std::optional<std::string>& json) = 0;
    virtual std::optional<std::string> GetUserInformation() const = 0;  // as JSON
};
