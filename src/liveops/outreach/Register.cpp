#include "AskForNotifications.h"
#include "DeepLinks.h"
#include "HapticFeedback.h"
#include "LiveVersionManager.h"
#include "Scheduler.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"

void RegisterOutreach(Container& c) {
    AddSection<LiveVersionConfig>(c, "LiveVersionConfig");
    c.AddClass<LiveVersionManager, IConfigGetter<LiveVersionConfig>, ISystemInfo, IMainLevels,
               IStoreLauncher>("LiveVersionManagerSystemBuilder")
        .As<ILiveVersionManager>();
    c.AddClass<LiveVersionCommands, Commands, ILiveVersionManager,
               IConfigGetter<LiveVersionConfig>>("LiveVersionCommands");

    constexpr auto notices = "LocalNotificationsSystemBuilder";
    c.Add<LocalNotificationsSystem, IAnalytics, IPlatformAdapter>(notices);
    c.Provides(notices, &LocalNotificationsSystem::scheduler).As<IScheduler>();
    c.Provides(notices, &LocalNotificationsSystem::repository);

    constexpr auto links = "DeepLinkingSystemBuilder";
    c.Add<DeepLinkSystem, IApplicationLifeCycleEvents, IAnalytics>(links);
    c.Provides(links, &DeepLinkSystem::deepLinkHandlersRegistry).As<IDeepLinkHandlersRegistry>();

    constexpr auto haptic = "HapticFeedbackSystem";
    c.Add<HapticFeedbackSystem, IHapticFeedbackSettings>(haptic);
    c.Provides(haptic, &HapticFeedbackSystem::hapticFeedback)
        .As<IHapticFeedback, IHapticFeedbackDecorator>();
    c.AddClass<BuzzletHapticFeedback, IHapticFeedbackDecorator>("BuzzletPluginSystem")
        .As<IHapticFeedbackEvents>();
}

void RegisterAskForNotifications(Container& c) {
    AddSection<AskForNotificationConfig>(c, "AskForNotifications");
    AddSection<AskForNotificationNoLivesConfig>(c, "AskForNotificationsNoLives");
    c.AddClass<AskForNotificationViewSystem, IViewStack>("AskForNotificationSystem")
        .As<IShowAskForNotificationFlowFactory>();
    c.AddClass<AskedForNotifications, IMainLevels, IPushNotification,
               IShowAskForNotificationFlowFactory, QuestionTurn>("AskedForNotifications")
        .As<AskedForNotifications>();
    c.AddClass<AskForNotificationController, AskedForNotifications,
               IConfigGetter<AskForNotificationConfig>, IPlacementRunnableRegistry>(
        "AskForNotificationSystemBuilder");
    c.AddClass<AskForNotificationNoLivesController, AskedForNotifications,
               IConfigGetter<AskForNotificationNoLivesConfig>, ILivesManager,
               IPlacementRunnableRegistry>("AskForNotificationNoLivesSystem");
}

void RegisterOutreachEvents() {
    AddNotificationEvents(EventClasses::All());
    AddDeepLinkEvents(EventClasses::All());
}

void RegisterAskForNotificationsClasses() {
    RegisterComponent<AskForNotificationView>("AskForNotificationView");
}
