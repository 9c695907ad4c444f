/*
 * Tells the container how to build the sign-in systems and which classes each of them needs. For
 * Google and for Apple, one system offers its fields as interfaces, and a synchronization system
 * takes those interfaces. The data classes are registered by a separate function, with their
 * paths.
 */
#include "SigninCommands.h"
#include "SigninPage.h"
#include "SigninSystems.h"
#include "boot/di/Container.h"
#include "engine/node/content_check.h"

void RegisterSignin(Container& c) {
    c.AddClass<SigninBrowser>("SigninBrowser");

    // Add and Provides must use the same name, because it links the interface to the system that
    // holds it.
    constexpr auto signin = "GoogleSigninSystemBuilder";
    c.Add<GoogleSigninSystem, SigninBrowser, IConstantsProvider>(signin);
    c.Provides(signin, &GoogleSigninSystem::googleSignin).As<IGoogleSignin>();
    c.AddClass<GoogleSynchronizationSystem, IExternalAccountRegistry, IGoogleSignin,
               ICloudSynchronizer, IApplicationLifeCycleEvents, IConstantsProvider>(
         "GoogleSynchronizationSystemBuilder")
        .As<IGoogleSynchronizationFacade>();

    constexpr auto second = "AppleSigninSystemBuilder";
    c.Add<AppleSigninSystem, IApplicationLifeCycleEvents, SigninBrowser, IConstantsProvider>(
        second);
    // Both interfaces come from the same entry, so the sign-in and its events belong together.
    c.Provides(second, &AppleSigninSystem::appleSignin).As<IAppleSignin>();
    c.Provides(second, &AppleSigninSystem::appleEvents).As<IAppleEvents>();
    c.AddClass<AppleSynchronizationSystem, IExternalAccountRegistry, IAppleSignin, IAppleEvents>(
        "AppleSynchronizationSystemBuilder");

    c.AddClass<SigninCommands, Commands, SigninSelector, AppleSynchronizationSystem>(
        "SigninCommands");
}

void RegisterSigninClasses() {
    RegisterData<WebClientId>(WebClientId::path);
    RegisterData<SigninPage::Texts>(SigninPage::Texts::path);
}
