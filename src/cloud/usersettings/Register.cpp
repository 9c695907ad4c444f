#include "AccountCommands.h"
#include "UserSettingsCloudSystem.h"
#include "UserSwitchEvents.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"

void RegisterUserSettingsCloud(Container& c) {
    c.AddClass<VellumApplication>("VellumApplication").As<IVellumApplication>();
    constexpr auto name = "UserSettingsSynchronization";
    using Cloud = UserSettingsCloudSystem;
    c.Add<Cloud, IUserSettings, ICloudDataCache, ILocalDataCache, IDataMerger, IChangeDetector,
          SynchronizerSlot, IAccount, IUserSettingsProvider, IVellumApplication, IAnalytics,
          ISystemInfo, IApplicationLifeCycleEvents, IRequestFactory, ICloudSynchronizer>(name);
    c.Provides(name, &Cloud::userSettingsCloudSynchronizer).As<IUserSettingsCloudSynchronizer>();
    c.Provides(name, &Cloud::userSettingsStatus).As<IUserSettingsStatus>();
    c.AddClass<AccountCommands, Commands, IAccount, ICloudDataCache, IUserSettingsStatus>(
        "AccountCommands");
}

void RegisterUserSwitchEvents() { AddUserSwitchEvents(EventClasses::All()); }
