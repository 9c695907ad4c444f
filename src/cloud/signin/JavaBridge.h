// Signs somebody in by OpenID Connect, with whatever the platform has for that. Only the order of
// calls is the caller's: see OAuthService. A callback comes once, from any thread, and it always
// comes; how it went is read afterwards.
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

    virtual void PerformAuthentication(Callback callback) = 0;  // the player says who they are
    virtual void PerformTokenExchange(Callback callback) = 0;
    virtual void PerformTokenRefresh(Callback callback) = 0;

    // An AuthenticationState as JSON; none: nobody has signed in.
    virtual std::optional<std::string> GetAuthorizationObject() const = 0;
    virtual void SetAuthorizationObject(const std::optional<std::string>& json) = 0;
    virtual std::optional<std::string> GetUserInformation() const = 0;  // as JSON
};
