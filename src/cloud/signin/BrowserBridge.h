// Signs in on a page in the browser, as OpenID Connect defines it. The issuer publishes the address
// of its page. The browser returns to a port on this machine with a code, and only this game can
// exchange that for tokens.
#pragma once
#include "AuthenticationState.h"
#include "JavaBridge.h"
#include "RedirectListener.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"

struct BrowserSignin;
struct WebCall;
struct WebAnswer;
class WebForm;

class BrowserBridge final : public JavaBridge {
public:
    // Returns null if there is no browser.
    using OpenPage =
        std::function<std::shared_ptr<const BrowserSignin>(const std::string& address)>;
    explicit BrowserBridge(OpenPage openPage) : openPage_(std::move(openPage)) {}

    void InitializeSDK(std::string openIdUrl, std::string clientId, std::string redirectId,
                       std::string scope, Callback callback) override;
    bool IsInitialized() const override { return issuerConfig_.has_value(); }
    void PerformAuthentication(Callback callback) override;
    void PerformTokenExchange(Callback callback) override;
    void PerformTokenRefresh(Callback callback) override;
    std::optional<std::string> GetAuthorizationObject() const override;
    void SetAuthorizationObject(const std::optional<std::string>& json) override;
    std::optional<std::string> GetUserInformation() const override;

    static constexpr double playerTimeoutSeconds = 300;
    // After a page closes: it may only be reloading.
    static constexpr double reloadTimeoutSeconds = 5;

private:
    Routine Discover();
    Routine Authenticate(Callback callback);
    Routine WaitForRedirect(std::shared_ptr<const BrowserSignin> visit) const;
    bool CanPageBeShown() const;
    Routine ExchangeCode(Callback callback);
    Routine Refresh(Callback callback);
    Routine RequestTokens(WebForm form, std::string nonce);

    OAuth::Request NewRequest(std::string redirectUri) const;
    std::string MakeUrl(const OAuth::Request& request) const;
    void HandleRedirect(const OAuth::Request& request, const RedirectListener::Answer& answer);
    void HandleTokens(const WebAnswer& answer, const std::string& nonce);
    bool IsIssuedForGame(const std::string& idToken, const std::string& nonce) const;
    void Fail(AuthorizationErrorCode code, std::string error, std::string description = "");

    const OpenPage openPage_;
    std::string issuer_, clientId_, redirectPath_, scope_;
    std::optional<OAuth::Config> issuerConfig_;  // the issuer's data, once it has answered
    std::optional<AuthenticationState> state_;
    std::unique_ptr<RedirectListener> listener_;  // kept: the page may be reloaded much later

    // Callers always get their callback, even if another operation starts or this object is
    // destroyed.
    std::vector<Callback> discoveryCallbacks_;
    Fiber discovery_, operation_;
};
