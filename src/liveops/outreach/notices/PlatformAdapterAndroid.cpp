#include "PlatformAdapterAndroid.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "engine/host/host.h"
#include "foundation/records/json_serializer.h"
#include "foundation/time/date_helper.h"
#include "liveops/outreach/DeepLink.h"

#include <algorithm>

namespace {
constexpr auto idKey = LocalNotificationCustomDataKeys::ID;

NoticeRecord RecordOf(const Notification& notification) {
    auto customData = notification.CustomData;
    customData[idKey] = notification.Id;
    return {notification.Id,
            notification.Title.value_or(""),
            notification.Body.value_or(""),
            notification.UtcWhen,
            JsonSerializer::Encode(customData),
            notification.IsImportant,
            notification.ExpiresAfterSeconds};
}

Notification NotificationOf(const NoticeRecord& record) {
    Notification notification;
    notification.CustomData =
        JsonSerializer::Decode<std::map<std::string, std::string>>(record.intentData)
            .value_or(std::map<std::string, std::string>());
    notification.Id = notification.CustomData[idKey];
    notification.Title = record.title;
    notification.Body = record.text;
    return notification;
}
}  // namespace

PlatformAdapterAndroid::PlatformAdapterAndroid(
    NoticeService& service, const IKorvaneDateTime& clock,
    IApplicationLifeCycleEvents& applicationLifeCycleEvents)
    : service_(service),
      clock_(clock),
      received_(service.Received.Connect([this](const NoticeRecord& record) {
          NotificationReceived.Raise({NotificationOf(record), false});
      })),
      opened_(service.OpenedByNotice.Connect([this] {
          if (hasBooted_) GetLastRespondedNotification();
      })),
      booted_(applicationLifeCycleEvents.BootCompleted.Connect([this] {
          hasBooted_ = true;
          GetLastRespondedNotification();
      })),
      returned_(applicationLifeCycleEvents.ApplicationWillEnterForeground.Connect(
          [this] { GetLastRespondedNotification(); })) {
    DropPastNotifications();
}

void PlatformAdapterAndroid::DropPastNotifications() {
    const double now = DateTimeExtensions::ToUtcEpoch(clock_.UtcNow());
    std::erase_if(records_, [&](const PersistentAndroidNotification& record) {
        return DateTimeExtensions::ToUtcEpoch(record.FireTime) < now;
    });
    storage_.Save(records_);
}

std::vector<PersistentAndroidNotification>::iterator PlatformAdapterAndroid::Find(
    std::string_view id) {
    return std::ranges::find(records_, id, &PersistentAndroidNotification::Id);
}

void PlatformAdapterAndroid::AddNotification(const Notification& notification) {
    records_.push_back(
        {notification.Id, service_.Send(RecordOf(notification)), notification.UtcWhen});
}

// An earlier notification with this id may have been shown. Cancel must not find that one.
void PlatformAdapterAndroid::Schedule(const Notification& notification) {
    DropPastNotifications();
    AddNotification(notification);
    storage_.Save(records_);
}

void PlatformAdapterAndroid::Schedule(const ScheduledNotifications& notifications) {
    for (const ScheduledNotification& one : notifications) AddNotification(*one);
    storage_.Save(records_);
}

void PlatformAdapterAndroid::Update(const Notification& notification) {
    DropPastNotifications();
    const auto found = Find(notification.Id);
    if (found == records_.end()) return;
    const int number = found->AndroidId;
    service_.Update(number, RecordOf(notification));
    records_.erase(found);
    records_.push_back({notification.Id, number, notification.UtcWhen});
    storage_.Save(records_);
}

void PlatformAdapterAndroid::Cancel(std::string_view id) {
    const auto found = Find(id);
    if (found == records_.end()) return;
    service_.Cancel(found->AndroidId);
    records_.erase(found);
    storage_.Save(records_);
}

void PlatformAdapterAndroid::CancelAll() {
    service_.CancelAll();
    records_.clear();
    storage_.Save(records_);
}

void PlatformAdapterAndroid::GetLastRespondedNotification() {
    if (const auto record = service_.TakeLastIntent())
        NotificationReceived.Raise({NotificationOf(*record), true});
}

void NoticeDeepLinkHandler::Handle(const DeepLink& deepLink) {
    if (!deepLink.GetPath().empty()) service_.OpenFromNotice(deepLink.GetPath().back());
}

static NoticeService::StartCommand GetRestartCommand() {
    const Host& host = Host::Current();
    return host.HasPlayer() ? host.StartCommand() : NoticeService::StartCommand();
}

PlatformNoticesSystem::PlatformNoticesSystem(IActivityEvents& activity,
                                             const NoticePermission& permission,
                                             IApplicationLifeCycleEvents& lifeCycle,
                                             IDeepLinkHandlersRegistry& links)
    : service(activity, permission, GetRestartCommand()),
      platform(service, clock_, lifeCycle),
      frameEnded_(Host::Current().FrameEnded.Connect([this] { service.DeliverDueNotices(); })),
      hidden_(Host::Current().WhileHidden.Connect([this] { service.DeliverDueNotices(); })) {
    links.Add(links_);
}
