#include "HapticFeedback.h"
#include "LiveVersionManager.h"
#include "LoggedStoreLauncher.h"
#include "cloud/sync/ConfigurationSections.h"

void RegisterOutreach(Container& c) {
    AddSection<LiveVersionConfig>(c, "LiveVersionConfig");
    c.AddClass<LiveVersionManager, IConfigGetter<LiveVersionConfig>, ISystemInfo>(
         "LiveVersionManagerSystemBuilder")
        .As<ILiveVersionManager>();
    c.AddClass<LoggedStoreLauncher>("LoggedStoreLauncher").As<IStoreLauncher>();

    constexpr auto haptic = "HapticFeedbackSystem";
    c.Add<HapticFeedbackSystem, IHapticFeedbackSettings>(haptic);
    c.Gives(haptic, &HapticFeedbackSystem::hapticFeedback)
        .As<IHapticFeedback, IHapticFeedbackDecorator>();
    c.AddClass<BuzzletHapticFeedback, IHapticFeedbackDecorator>("BuzzletPluginSystem")
        .As<IHapticFeedbackEvents>();
}
