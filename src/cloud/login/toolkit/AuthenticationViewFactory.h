// Creates the default views for signing in, for games without their own.
#pragma once
#include "cloud/login/IAuthenticationViews.h"

class AuthenticationViewFactoryRegistry;
class Commands;
class RestartAfterSignIn;
struct IUIViewManager;

namespace PlatformAuthenticationViews {
class AuthenticationViewFactory final : public IAuthenticationViewFactory {
public:
    AuthenticationViewFactory(IUIViewManager& viewManager, RestartAfterSignIn& newBeginning)
        : viewManager_(viewManager), restart_(newBeginning) {}

    std::shared_ptr<ILoginView> CreateLoginView() override;
    std::shared_ptr<ILogoutView> CreateLogoutView() override;
    std::shared_ptr<IInfoView> CreateInfoView() override;
    std::shared_ptr<IAuthenticationResultView> CreateAuthenticationResultView() override;

private:
    IUIViewManager& viewManager_;
    RestartAfterSignIn& restart_;
};

// Registers the default views. "Account.Views" makes the game use them instead of its own.
class DefaultAuthenticationViews {
public:
    DefaultAuthenticationViews(AuthenticationViewFactoryRegistry& registry,
                               IUIViewManager& viewManager, RestartAfterSignIn& newBeginning,
                               Commands& commands);

private:
    AuthenticationViewFactory factory_;
};
}  // namespace PlatformAuthenticationViews
