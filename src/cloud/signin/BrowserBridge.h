// Signs in through a page in the browser, by the usual rules: the issuer says where its page is,
// the browser comes back to a port of this machine with a code, and only this game can change that
// into tokens.
#pragma once
#include "AuthenticationState.h"
#include "JavaBridge.h"
#include "RedirectListener.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"

struct SigninVisit;
struct WebCall;
struct WebAnswer;
class WebForm;

class BrowserBridge final : public JavaBridge {
public:
    // Gives none where there is nothing to show a page in.
    using OpenPage = std::function<std::shared_ptr<const SigninVisit>(const std::string& address)>;
    explicit BrowserBridge(OpenPage openPage) : openPage_(std::move(openPage)) {}

    void InitializeSDK(std::string openIdUrl, std::string clientId, std::string redirectId,
                       std::string scope, Callback callback) override;
    bool IsInitialized() const override { return known_.has_value(); }
    void PerformAuthentication(Callback callback) override;
    void PerformTokenExchange(Callback callback) override;
    void PerformTokenRefresh(Callback callback) override;
    std::optional<std::string> GetAuthorizationObject() const override;
    void SetAuthorizationObject(const std::optional<std::string>& json) override;
    std::optional<std::string> GetUserInformation() const override;

    static constexpr double secondsForThePlayer = 300;
    static constexpr double secondsToComeBack = 5;  // for a page that was closed or is loaded anew

private:
    Routine Discover();
    Routine Authenticate(Callback callback);
    Routine UntilHeard(std::shared_ptr<const SigninVisit> visit) const;
    bool CanPageBeShown() const;
    Routine Exchange(Callback callback);
    Routine Refresh(Callback callback);
    Routine AskForTokens(WebForm form, std::string nonce);

    OAuth::Request NewRequest(std::string redirectUri) const;
    std::string AddressOf(const OAuth::Request& request) const;
    void TakeRedirect(const OAuth::Request& request, const RedirectListener::Answer& answer);
    void TakeTokens(const WebAnswer& answer, const std::string& nonce);
    bool IsForUs(const std::string& idToken, const std::string& nonce) const;
    void Fail(AuthorizationErrorCode code, std::string error, std::string description = "");

    const OpenPage openPage_;
    std::string issuer_, clientId_, redirectPath_, scope_;
    std::optional<OAuth::Config> known_;  // of the issuer, once it has answered
    std::optional<AuthenticationState> state_;
    std::unique_ptr<RedirectListener> listener_;  // it stays: a page may be loaded anew much later

    // Whatever ends them, their callbacks come: the next operation, or the end of this object.
    std::vector<Callback> waitForDiscovery_;
    Fiber discovery_, operation_;
};
