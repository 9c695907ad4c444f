#include "Scheduler.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "foundation/time/date_helper.h"

// ---------------------------------------------------------------- the switch
NotificationSettings::NotificationSettings() {
    if (!storage_.Exists()) storage_.Save({.NotificationsAreEnabled = true});
    settings_ = storage_.Load();
}

void NotificationSettings::SaveNotificationsAreEnabled(bool value) {
    if (value == settings_.NotificationsAreEnabled) return;
    settings_.NotificationsAreEnabled = value;
    storage_.Save(settings_);
}

// ---------------------------------------------------------------- scheduling
Scheduler::Scheduler(IPlatformAdapter& platform, NotificationRepository& repository,
                     NotificationSettings& settings)
    : platform_(platform),
      repository_(repository),
      settings_(settings),
      received_(platform.NotificationReceived.Connect(
          [this](const auto& received) { NotificationReceived.Raise(received); })) {}

void Scheduler::EnableNotifications() {
    if (AreNotificationsEnabled()) return;
    settings_.SaveNotificationsAreEnabled(true);
    platform_.Schedule(repository_.GetAll());
}

void Scheduler::DisableNotifications() {
    if (!AreNotificationsEnabled()) return;
    settings_.SaveNotificationsAreEnabled(false);
    platform_.CancelAll();
}

void Scheduler::ScheduleNotification(const Notification& given) {
    if (Trim(given.Id).empty()) return;
    Notification notification = given;
    notification.CustomData[LocalNotificationCustomDataKeys::ID] = given.Id;
    const ScheduledNotification old = repository_.GetById(notification.Id);
    if (AreNotificationsEnabled())
        old ? platform_.Update(notification) : platform_.Schedule(notification);
    if (old) repository_.Remove(old);
    repository_.Add(notification);
}

void Scheduler::CancelNotification(std::string_view id) {
    const ScheduledNotification found = repository_.GetById(id);
    if (!found) return;
    if (AreNotificationsEnabled()) platform_.Cancel(id);
    repository_.Remove(found);
}

void Scheduler::CancelAllNotificationsWithGroupId(const std::optional<std::string>& groupId) {
    const ScheduledNotifications group = repository_.GetAllWithGroupId(groupId);
    if (AreNotificationsEnabled())
        for (const ScheduledNotification& one : group) platform_.Cancel(one->Id);
    repository_.RemoveAllWithGroupId(groupId);
}

// ---------------------------------------------------------------- analytics
namespace {
struct LocalNotificationEvent : BasicEvent {
    LocalNotificationEvent() = default;
    explicit LocalNotificationEvent(const Notification& notification)
        : NotificationId(notification.Id) {
        const auto origin = notification.CustomData.find(LocalNotificationCustomDataKeys::ORIGIN);
        if (origin != notification.CustomData.end()) NotificationOrigin = origin->second;
    }

    RequiredParam<std::string> NotificationId;
    OptionalParam<std::string> NotificationOrigin;
    void Members(MemberList& m) override {
        m("NotificationId", NotificationId);
        m("NotificationOrigin", NotificationOrigin);
        BasicEvent::Members(m);
    }
};

struct ScheduledEvent : LocalNotificationEvent {
    ScheduledEvent() = default;
    explicit ScheduledEvent(const ::Notification& notification)
        : LocalNotificationEvent(notification),
          Notification(notification.Body.value_or("")),
          Time(Format("{0}", DateTimeExtensions::ToUtcEpoch(notification.UtcWhen))) {}

    RequiredParam<std::string> Notification, Time;
    EventInfo Info() const override {
        return {.name = "localNotificationScheduled", .category = "LocalNotifications"};
    }
    void Members(MemberList& m) override {
        m("Notification", Notification);
        m("Time", Time, "Seconds since 1970");
        LocalNotificationEvent::Members(m);
    }
};

struct ArrivedNotificationEvent : LocalNotificationEvent {
    ArrivedNotificationEvent() = default;
    explicit ArrivedNotificationEvent(const Notification& notification)
        : LocalNotificationEvent(notification), Subtitle(notification.Subtitle) {
        if (notification.Title) Title = *notification.Title;
        if (notification.Body) Body = *notification.Body;
    }

    OptionalParam<std::string> Title, Subtitle, Body;
    void Members(MemberList& m) override {
        m("Title", Title);
        m("Subtitle", Subtitle);
        m("Body", Body);
        LocalNotificationEvent::Members(m);
    }
};

struct LocalNotificationReceivedEvent : ArrivedNotificationEvent {
    using ArrivedNotificationEvent::ArrivedNotificationEvent;
    EventInfo Info() const override {
        return {.name = "localNotificationReceived", .category = "LocalNotifications"};
    }
};

struct LocalNotificationClickedEvent : ArrivedNotificationEvent {
    using ArrivedNotificationEvent::ArrivedNotificationEvent;
    EventInfo Info() const override {
        return {.name = "localNotificationClicked", .category = "LocalNotifications"};
    }
};
}  // namespace

void AddNotificationEvents(EventClasses& events) {
    events.Add<ScheduledEvent>();
    events.Add<LocalNotificationReceivedEvent>();
    events.Add<LocalNotificationClickedEvent>();
}

SchedulerAnalyticsDecorator::SchedulerAnalyticsDecorator(IScheduler& scheduler,
                                                         IAnalytics& analytics)
    : scheduler_(scheduler),
      analytics_(analytics),
      received_(scheduler.NotificationReceived.Connect(
          [this](const auto& received) { OnReceived(received); })) {}

void SchedulerAnalyticsDecorator::OnReceived(const NotificationReceivedEventArgs& received) {
    if (received.ReceivedInBackground)
        analytics_.LogEvent(LocalNotificationClickedEvent(received.Notification));
    else
        analytics_.LogEvent(LocalNotificationReceivedEvent(received.Notification));
    NotificationReceived.Raise(received);
}

void SchedulerAnalyticsDecorator::ScheduleNotification(const Notification& notification) {
    scheduler_.ScheduleNotification(notification);
    if (scheduler_.Contains(notification.Id)) analytics_.LogEvent(ScheduledEvent(notification));
}
