#include "UserSettingsProvider.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterUserSettingsProvider(Container& c) {
    constexpr auto name = "UserSettingsProviderSystem";
    c.Add<UserSettingsProviderSystem, IPlacementRunnableRegistry, IStoreLauncher, ISystemInfo,
          IAccount, IViewStack>(name);
    c.Provides(name, &UserSettingsProviderSystem::userSettingsProvider)
        .As<IUserSettingsProvider, IUserSettingsQuestions>();
}

void RegisterUserSettingsProviderClasses() {
    RegisterComponent<UserSettingsIncompatibilityView>("UserSettingsIncompatibilityView");
    RegisterComponent<UserSettingsSecondaryLoginView>("UserSettingsSecondaryLoginView");
    RegisterComponent<UserSettingsDiffView>("UserSettingsDiffView");
    RegisterComponent<ApplicationQuitView>("ApplicationQuitView");
}
