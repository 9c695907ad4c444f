/*
 * Registers the push system with the container, offers its manager as IPushNotification, and adds
 * the push event to the shared event classes.
 */
#include "PingmereManager.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"

void RegisterPush(Container& c) {
    constexpr auto name = "PingmereSystemBuilder";
    c.Add<PingmereSystem, IConstantsProvider, IApplicationLifeCycleEvents, IRequestFactory,
          NoticePermission, IAnalytics, INoticeBoard>(name);
    c.Provides(name, &PingmereSystem::pushNotification).As<IPushNotification>();
}

void RegisterPushEvents() { AddPushEvents(EventClasses::All()); }
