#include "AccountHooks.h"
#include "DeviceSynchronization.h"
#include "NoAccount.h"
#include "PlayerCommands.h"
#include "ProfileAvatars.h"
#include "PublicData.h"
#include "UserSettingsInitialization.h"
#include "boot/configuration/IConfigGetter.h"
#include "boot/di/Container.h"
#include "economy/lives/LivesConfig.h"
#include "engine/node/content_check.h"

void RegisterAccounts(Container& c) {
    constexpr auto initialization = "UserSettingsInitializationSystemBuilder";
    c.Add<UserSettingsInitializationSystem, IConfigGetter<LivesConfig>>(initialization);
    c.Gives(initialization, &UserSettingsInitializationSystem::userSettingsInitializationData)
        .As<UserSettingsInitializationData>();

    c.AddClass<NoAccount>("NoAccount").As<IAccount>();
    c.AddClass<PublicDataProvider>("PublicDataProvider").As<IPublicDataProvider>();
    c.AddClass<PublicDataCreator, IPublicDataProvider, IUserSettings>("ClientProfileSystemBuilder");
    c.AddClass<ProfileProgressProvider>("ProfileProgressProvider").As<IProfileProgressProvider>();
    c.AddClass<ProfileAvatarAssetsFactory>("ClientProfileAvatarsSystemBuilder")
        .As<IProfileAvatarAssetsFactory>();

    c.AddClass<UserLevelProviderImplementation, IMainProgressionModel>(
         "UserSettingsBackupClientSystem")
        .As<IUserLevelProvider>();
    c.AddClass<UserNotificationImplementation>("UserNotificationImplementationsSystem")
        .As<IUserNotification>();
    c.AddClass<LogoutNotificationImplementation>("LogoutNotification").As<ILogoutNotification>();

    c.AddClass<PlayerCommands, Commands, IPublicDataProvider, IMainLevels, IUserSettings,
               IInstallTime, IUserSupportBackupDetailsProvider>("PlayerCommands");
}

void RegisterDeviceSynchronization(Container& c) {
    constexpr auto name = "DeviceSynchronizationSystemBuilder";
    using Devices = DeviceSynchronizationSystem;
    c.Add<Devices, IRequestFactory, IPushNotification, IAuthenticationProviderRepository,
          ICloudSynchronizer, ITargetingParametersHandler, ISystemInfo>(name);
    c.Gives(name, &Devices::deviceState).As<IDeviceCache, IDeviceState>();
    c.Gives(name, &Devices::deviceRegistrator).As<IDeviceRegistrator>();
    c.AddClass<NoUserAuthentication, IAuthenticationProviderRepository>("NoUserAuthentication");
}

void RegisterAccountClasses() {
    RegisterData<AvatarSpriteContainer>(AvatarSpriteContainer::path);
    RegisterData<AvatarFrameContainer>(AvatarFrameContainer::path);
}
