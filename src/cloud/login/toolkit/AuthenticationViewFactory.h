// Supplies the screens of signing in where no game has brought others.
#pragma once
#include "cloud/login/IAuthenticationViews.h"

class AuthenticationViewFactoryRegistry;
class Commands;
class NewBeginning;
struct IUIViewManager;

namespace PlatformAuthenticationViews {
class AuthenticationViewFactory final : public IAuthenticationViewFactory {
public:
    AuthenticationViewFactory(IUIViewManager& viewManager, NewBeginning& newBeginning)
        : viewManager_(viewManager), newBeginning_(newBeginning) {}

    std::shared_ptr<ILoginView> CreateLoginView() override;
    std::shared_ptr<ILogoutView> CreateLogoutView() override;
    std::shared_ptr<IInfoView> CreateInfoView() override;
    std::shared_ptr<IAuthenticationResultView> CreateAuthenticationResultView() override;

private:
    IUIViewManager& viewManager_;
    NewBeginning& newBeginning_;
};

// Its views are there from the start; "Account.Views" puts them before the game's own.
class DefaultAuthenticationViews {
public:
    DefaultAuthenticationViews(AuthenticationViewFactoryRegistry& registry,
                               IUIViewManager& viewManager, NewBeginning& newBeginning,
                               Commands& commands);

private:
    AuthenticationViewFactory factory_;
};
}  // namespace PlatformAuthenticationViews
