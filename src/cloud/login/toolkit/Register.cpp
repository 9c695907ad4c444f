/*
 * Registers the default login views: the object that offers them to the registry, and the
 * component classes they are built from. DefaultAuthenticationViews does its work in its
 * constructor, so the default is set as soon as the container creates it.
 */
#include "AuthenticationViewFactory.h"
#include "AuthenticationViews.h"
#include "boot/di/Container.h"
#include "cloud/login/AuthenticationController.h"
#include "cloud/login/RestartAfterSignIn.h"
#include "engine/node/component_classes.h"
#include "foundation/console/commands.h"

void RegisterDefaultLogin(Container& c) {
    using Views = PlatformAuthenticationViews::DefaultAuthenticationViews;
    // The types after Views follow the parameters of its constructor.
    c.AddClass<Views, AuthenticationViewFactoryRegistry, IUIViewManager, RestartAfterSignIn,
               Commands>("DefaultAuthenticationViews");
}

void RegisterDefaultLoginClasses() {
    // The prefix keeps this apart from the other LoginView, which is registered under its plain
    // name.
    RegisterComponent<PlatformAuthenticationViews::LoginView>("ToolkitLoginView");
    RegisterComponent<PlatformAuthenticationViews::LogoutView>("ToolkitLogoutView");
    RegisterComponent<PlatformAuthenticationViews::InfoView>("ToolkitLoginInfoView");
    RegisterComponent<PlatformAuthenticationViews::AuthenticationResultView>(
        "ToolkitLoginResultView");
    RegisterComponent<PlatformAuthenticationViews::PlatformButton>("PlatformButton");
    RegisterComponent<PlatformAuthenticationViews::PlatformBenefitsComponent>(
        "PlatformBenefitsComponent");
    RegisterComponent<PlatformAuthenticationViews::PlatformPartsColumn>("PlatformPartsColumn");
}
