#include "UserSettingsSystem.h"

void RegisterUserSettings(Container& c) {
    constexpr auto name = "UserSettingsSystemBuilder";
    c.Add<UserSettingsSystem, UserSettingsInitializationData>(name);
    c.Gives(name, &UserSettingsSystem::userSettings)
        .As<IUserSettings, ICloudDataCache, ILocalDataCache, IDataMerger, IChangeDetector>();
    c.Gives(name, &UserSettingsSystem::userSettingsCloudSynchronizer)
        .As<IUserSettingsCloudSynchronizer>();
    c.Gives(name, &UserSettingsSystem::userSettingsGetterFactory);
}
