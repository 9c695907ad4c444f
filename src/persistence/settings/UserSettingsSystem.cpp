#include "UserSettingsSystem.h"

void RegisterUserSettings(Container& c) {
    constexpr auto name = "UserSettingsSystemBuilder";
    c.Add<UserSettingsSystem, UserSettingsInitializationData>(name);
    c.Gives(name, &UserSettingsSystem::userSettings)
        .As<IUserSettings, ICloudDataCache, ILocalDataCache, IDataMerger, IChangeDetector>();
    c.Gives(name, &UserSettingsSystem::userSettingsCloudSynchronizer)
        .As<IUserSettingsCloudSynchronizer>();
    c.Gives(name, &UserSettingsSystem::userSettingsGetterFactory);

    // As long as no module has something to add.
    c.AddClass<UserSettingsInitializationData>("PlainUserSettings")
        .As<UserSettingsInitializationData>();
}
