// Creates and connects the views and widgets for signing in.
#pragma once
#include "AccountFlow.h"
#include "AccountWidgets.h"
#include "AuthenticationController.h"
#include "LoginFlow.h"
#include "LoginViewControllers.h"
#include "RestartAfterSignIn.h"

class LoginSystem {
public:
    LoginSystem(IAccount& account, IAuthenticationControllerFactory& controllers,
                IExternalAccountRepository& accounts, IViewPresentation& presentation,
                IFlowStack& flowStack, IAuthenticationViewFactoryRegistry& views,
                RestartAfterSignIn& newBeginning)
        : views_(presentation, newBeginning),
          loginButtons_(controllers, flowStack),
          types_(account, accounts),
          visualizers_(types_),
          loggedInWidgets_(account),
          names_(account),
          animatedButtons_(types_) {
        // The registry may keep the address of views_, so this object must stay in place for as
        // long as the registry is used. A factory that should win over the game's own views has to
        // be registered before this runs.
        views.Register(views_);
    }

private:
    LoginViewControllerFactory views_;
    LoginButtonController loginButtons_;
    // Must be declared before visualizers_ and animatedButtons_: members are created in this
    // order, and both receive types_ in the constructor.
    ExternalAccountTypeProvider types_;
    ExternalAccountTypeButtonVisualizerController visualizers_;
    LoggedInWidgetController loggedInWidgets_;
    AccountNameController names_;
    AnimatingLoginButtonController animatedButtons_;
};
