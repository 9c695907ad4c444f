/*
 * Tells the container how to build the account, profile and device systems, and under which
 * interfaces their parts are available to others. The type arguments after a class match the
 * parameters of its constructor, as PublicDataCreator shows, so both must change together. The
 * last two functions add event types to EventClasses::All() and don't touch the container.
 */
#include "AccountEvents.h"
#include "AccountHooks.h"
#include "AccountSystem.h"
#include "DeviceSynchronization.h"
#include "PlayerCommands.h"
#include "ProfileAccess.h"
#include "ProfileEvents.h"
#include "PublicData.h"
#include "UserSettingsInitialization.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/IConfigGetter.h"
#include "boot/di/Container.h"
#include "economy/lives/LivesConfig.h"

void RegisterAccounts(Container& c) {
    constexpr auto initialization = "UserSettingsInitializationSystemBuilder";
    c.Add<UserSettingsInitializationSystem, IConfigGetter<LivesConfig>>(initialization);
    // The data is a member of the system, so it's offered through a member pointer and not built
    // separately.
    c.Provides(initialization, &UserSettingsInitializationSystem::userSettingsInitializationData)
        .As<UserSettingsInitializationData>();

    constexpr auto profiles = "ProfileSynchronizationSystemBuilder";
    c.Add<ProfileSynchronizationSystem, ICloudSynchronizer, IRequestFactory, IAnalytics,
          IProfileAvatars>(profiles);
    // PublicDataCreator and PlayerCommands below both ask for this interface.
    c.Provides(profiles, &ProfileSynchronizationSystem::publicDataProvider)
        .As<IPublicDataProvider>();
    c.Provides(profiles, &ProfileSynchronizationSystem::profileAccess).As<IProfileAccess>();
    // Its constructor registers it with the provider. Until a creator is registered, RecreateData
    // yields an empty table.
    c.AddClass<PublicDataCreator, IPublicDataProvider, IUserSettings>("ClientProfileSystemBuilder");
    c.AddClass<ProfileProgressProvider>("ProfileProgressProvider").As<IProfileProgressProvider>();

    c.AddClass<UserLevelProviderImplementation, IMainProgressionModel>(
         "UserSettingsBackupClientSystem")
        .As<IUserLevelProvider>();
    c.AddClass<UserNotificationImplementation>("UserNotificationImplementationsSystem")
        .As<IUserNotification>();
    c.AddClass<LogoutNotificationImplementation>("LogoutNotification").As<ILogoutNotification>();

    c.AddClass<PlayerCommands, Commands, IPublicDataProvider, IMainLevels, IUserSettings,
               IInstallTime, IProfileAccess>("PlayerCommands");
}

void RegisterDeviceSynchronization(Container& c) {
    constexpr auto name = "DeviceSynchronizationSystemBuilder";
    using Devices = DeviceSynchronizationSystem;
    c.Add<Devices, IRequestFactory, IPushNotification, IAuthenticationProviderRepository,
          ICloudSynchronizer, ITargetingParametersHandler, ISystemInfo>(name);
    // Both interfaces lead to the same deviceState member.
    c.Provides(name, &Devices::deviceState).As<IDeviceCache, IDeviceState>();
    c.Provides(name, &Devices::deviceRegistrator).As<IDeviceRegistrator>();
}

void RegisterAccount(Container& c) {
    constexpr auto account = "AccountSystemBuilder";
    // Of these, IProfileAccess and ILogoutNotification are registered in RegisterAccounts, and the
    // three device interfaces in RegisterDeviceSynchronization, so the account system depends on
    // both functions.
    c.Add<AccountSystem, IExternalAccountRepository, ISharedViewControllersFactory,
          IUserRegistrator, IUserState, IUserCache, IUserEvents, IDeviceCache, IDeviceState,
          IDeviceRegistrator, IFriendsCache, IFriendsEvents, IFriendsDataDownloader, IProfileAccess,
          IUserDeletion, IAnalytics, ILogoutNotification, ICloudRequestRunner,
          IApplicationLifeCycleEvents, ICloudSynchronizer>(account);
    c.Provides(account, &AccountSystem::account).As<IAccount>();
}

void RegisterAccountEvents() { AddAccountEvents(EventClasses::All()); }
void RegisterProfileEvents() { AddProfileEvents(EventClasses::All()); }
