#include "OwnPerson.h"
#include "ProfileCommands.h"
#include "ProfileViewsSystem.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "cloud/profiles/RandomNames.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterProfileViews(Container& c) {
    constexpr auto views = "ProfileViewsSystemBuilder";
    c.Add<ProfileViewsSystem, IViewPresentation, IAccount, IProfileAccess, IProfileAvatars,
          IUserImagesUpdater, ISharedViewControllersFactory, IErrorMessageProvider,
          IInternetConnectionStatus>(views);
    c.Provides(views, &ProfileViewsSystem::profileViews).As<IProfileViews>();
    c.Provides(views, &ProfileViewsSystem::profileCreation).As<IProfileCreationTutorialRunner>();
    c.AddClass<ComponentInjector<IInjectOwnProfile, IProfileAccess>, IProfileAccess>(
        "OwnProfileLifecycleHandler");
    c.AddClass<ProfileCommands, Commands, IProfileCreationTutorialRunner, IRandomNamesProvider,
               IViewStack>("ProfileCommands");
}

void RegisterProfileViewClasses() {
    RegisterComponent<AvatarSelectorWidget>("AvatarSelectorWidget");
    RegisterComponent<EditProfileButton>("EditProfileButton");
    RegisterComponent<OwnPerson>("OwnPerson");
    RegisterComponent<ProfileEditView>("ProfileEditView");
    RegisterData<ProfileEditViewStrings>(ProfileEditViewStrings::path);
}
