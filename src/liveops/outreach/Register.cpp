#include "AskForNotifications.h"
#include "HapticFeedback.h"
#include "LiveVersionManager.h"
#include "LoggedStoreLauncher.h"
#include "NoScheduler.h"
#include "WishedPushNotification.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"

void RegisterOutreach(Container& c) {
    AddSection<LiveVersionConfig>(c, "LiveVersionConfig");
    c.AddClass<LiveVersionManager, IConfigGetter<LiveVersionConfig>, ISystemInfo>(
         "LiveVersionManagerSystemBuilder")
        .As<ILiveVersionManager>();
    c.AddClass<LoggedStoreLauncher>("LoggedStoreLauncher").As<IStoreLauncher>();
    c.AddClass<NoScheduler>("NoScheduler").As<IScheduler>();

    constexpr auto haptic = "HapticFeedbackSystem";
    c.Add<HapticFeedbackSystem, IHapticFeedbackSettings>(haptic);
    c.Gives(haptic, &HapticFeedbackSystem::hapticFeedback)
        .As<IHapticFeedback, IHapticFeedbackDecorator>();
    c.AddClass<BuzzletHapticFeedback, IHapticFeedbackDecorator>("BuzzletPluginSystem")
        .As<IHapticFeedbackEvents>();
}

void RegisterAskForNotifications(Container& c) {
    AddSection<AskForNotificationConfig>(c, "AskForNotifications");
    AddSection<AskForNotificationNoLivesConfig>(c, "AskForNotificationsNoLives");
    c.AddClass<WishedPushNotification>("WishedPushNotification").As<IPushNotification>();
    c.AddClass<AskForNotificationViewSystem, IViewStack>("AskForNotificationSystem")
        .As<IShowAskForNotificationFlowFactory>();
    c.AddClass<AskedForNotifications, IMainLevels, IPushNotification,
               IShowAskForNotificationFlowFactory>("AskedForNotifications")
        .As<AskedForNotifications>();
    c.AddClass<AskForNotificationController, AskedForNotifications,
               IConfigGetter<AskForNotificationConfig>, IPlacementRunnableRegistry>(
        "AskForNotificationSystemBuilder");
    c.AddClass<AskForNotificationNoLivesController, AskedForNotifications,
               IConfigGetter<AskForNotificationNoLivesConfig>, ILivesManager,
               IPlacementRunnableRegistry>("AskForNotificationNoLivesSystem");
}

void RegisterAskForNotificationsClasses() {
    RegisterComponent<AskForNotificationView>("AskForNotificationView");
}
