/*
 * Tells the container how to build the classes for signing in, and gives the components of the
 * login views the names under which they are registered. For each class, RegisterLogin lists the
 * types that the container has to supply, and As adds an interface under which others can ask for
 * it. RegisterLoginClasses registers the node components, and one data class by its path.
 */
#include "CancelSignin.h"
#include "LoginCommands.h"
#include "LoginSystem.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterLogin(Container& c) {
    // Needed under both types: AuthenticationControllerFactory asks for the class itself,
    // LoginSystem for the interface.
    c.AddClass<AuthenticationViewFactoryRegistry>("AuthenticationViewFactoryRegistry")
        .As<IAuthenticationViewFactoryRegistry>();
    c.AddClass<AuthenticationControllerFactory, IAccount, IExternalAccountRepository,
               AuthenticationViewFactoryRegistry>("PlatformAuthenticationSystemBuilder")
        .As<IAuthenticationControllerFactory>();

    // The types after the first stand in the order of the constructor's parameters, from IAccount
    // to RebootEvents. Whoever changes that constructor must change this list too.
    c.AddClass<RestartAfterSignIn, IAccount, IViewPresentation, IUserSettingsCloudSynchronizer,
               IUserSettingsQuestions, ISharedViewControllersFactory, RebootEvents>(
        "RestartAfterSignIn");
    c.AddClass<LoginSystem, IAccount, IAuthenticationControllerFactory, IExternalAccountRepository,
               IViewPresentation, IFlowStack, IAuthenticationViewFactoryRegistry,
               RestartAfterSignIn>("LoginSystem");
    c.AddClass<AccountButtonController, IFlowStack, IViewStack, IAccount>(
        "LumoraChallenge.Account.AccountSystem");
    c.AddClass<LoginCommands, Commands, SigninBrowser, IAccount, IViewStack>("LoginCommands");
    c.AddClass<CancelSigninController, SigninBrowser, IViewPresentation>("CancelSigninController");
}

// The toolkit has classes with the same short names, such as LoginView. It registers them with the
// prefix "Toolkit", so the names here stay distinct.
void RegisterLoginClasses() {
    RegisterComponent<ExternalAccountTypeButton>("ExternalAccountTypeButton");
    RegisterComponent<LoginView>("LoginView");
    RegisterComponent<LogoutView>("LogoutView");
    RegisterComponent<InfoView>("InfoView");
    RegisterComponent<AuthenticationPivot>("AuthenticationPivot");
    RegisterComponent<AuthenticationResultView>("AuthenticationResultView");
    RegisterComponent<LoginButton>("LoginButton");
    RegisterComponent<LoggedInWidget>("LoggedInWidget");
    RegisterComponent<AccountName>("AccountName");
    RegisterComponent<ExternalAccountTypeButtonVisualizer>("ExternalAccountTypeButtonVisualizer");
    RegisterComponent<AnimatingLoginButton>("AnimatingLoginButton");
    RegisterComponent<WayBackView>("WayBackView");
    RegisterComponent<AccountView>("AccountView");
    RegisterComponent<ConfirmDeleteAccountView>("ConfirmDeleteAccountView");
    RegisterComponent<DeleteAccountResultView>("DeleteAccountResultView");
    RegisterComponent<AccountButton>("AccountButton");
    RegisterData<ExternalAccountTypeButtonDatabase>(ExternalAccountTypeButtonDatabase::path);
}
