/*
 * Tells the container how to build the notification classes and which interfaces they serve. One
 * PlatformNoticesSystem holds both the notice board and the platform adapter, and the other
 * classes are added with the interfaces they take. RegisterNoticesClasses needs no container: it
 * fills the static registries for data and toggles.
 */
#include "ClientLocalNotifications.h"
#include "NotificationCommands.h"
#include "NotificationsToggle.h"
#include "PlatformAdapterAndroid.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/content_check.h"
#include "mainflow/settings/ToggleDataProviderRegistry.h"

void RegisterNotices(Container& c) {
    c.AddClass<NoticePermission>("NoticePermission").As<NoticePermission>();
    constexpr auto platform = "PlatformNoticesSystem";
    c.Add<PlatformNoticesSystem, IActivityEvents, NoticePermission, IApplicationLifeCycleEvents,
          IDeepLinkHandlersRegistry>(platform);
    // Both interfaces are members of the one PlatformNoticesSystem, so the name must be the one
    // given to Add.
    c.Provides(platform, &PlatformNoticesSystem::service).As<INoticeBoard>();
    c.Provides(platform, &PlatformNoticesSystem::platform).As<IPlatformAdapter>();
    c.AddClass<NotificationCommands, Commands, NotificationRepository, NoticeService>(
        "NotificationCommands");
    c.AddClass<NotificationsToggleDataProvider, IScheduler, NoticePermission, AskedForNotifications,
               IToggleDataProviderRegistry>("NotificationsToggle");

    AddSection<ClientLocalNotificationsConfig>(c, "ClientLocalNotifications");
    c.AddClass<ClientLocalNotificationsSystem, IConfigGetter<ClientLocalNotificationsConfig>,
               IScheduler, ILivesManager, IApplicationLifeCycleEvents, IBootFlowEvents,
               IFeatureManager, FeatureLocks, IMainProgressionModel>(
        "ClientLocalNotificationsSystem");
}

void RegisterNoticesClasses() {
    RegisterData<ClientLocalNotificationMetaData>(ClientLocalNotificationMetaData::path);
    // Ties the id to the provider class, so changing the text changes the id under which the
    // toggle is known.
    ToggleDataProviderIds::Add<NotificationsToggleDataProvider>("notifications");
}
