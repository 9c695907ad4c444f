// Keeps scheduled notifications, and passes them on to the device unless they are switched off.
#pragma once
#include "IPlatformAdapter.h"

class EventClasses;
struct IAnalytics;

class NotificationSettings {
public:
    NotificationSettings();
    bool GetNotificationsAreEnabled() const { return settings_.NotificationsAreEnabled; }
    void SaveNotificationsAreEnabled(bool value);

private:
    // If the value is damaged, notifications are off, because the player may not want any.
    struct PersistentSettings {
        bool NotificationsAreEnabled = false;
        void Members(MemberList& m) { m("notificationsAreEnabled", NotificationsAreEnabled); }
    };

    PlayerPrefsSignedString slot_{"LocalNotifications", "Enabled"};
    LocalStorageJSONObject<PersistentSettings> storage_{slot_};
    PersistentSettings settings_;
};

class Scheduler : public IScheduler {
public:
    Scheduler(IPlatformAdapter& platform, NotificationRepository& repository,
              NotificationSettings& settings);

    void EnableNotifications() override;
    void DisableNotifications() override;
    bool AreNotificationsEnabled() const override { return settings_.GetNotificationsAreEnabled(); }
    void ScheduleNotification(const Notification& notification) override;
    void CancelNotification(std::string_view id) override;
    void CancelAllNotificationsWithGroupId(const std::optional<std::string>& groupId) override;
    bool Contains(std::string_view id) const override { return repository_.GetById(id) != nullptr; }

private:
    IPlatformAdapter& platform_;
    NotificationRepository& repository_;
    NotificationSettings& settings_;
    Connection received_;
};

// Reports to analytics what is scheduled and received. The rest of the game uses this scheduler.
class SchedulerAnalyticsDecorator : public IScheduler {
public:
    SchedulerAnalyticsDecorator(IScheduler& scheduler, IAnalytics& analytics);

    void EnableNotifications() override { scheduler_.EnableNotifications(); }
    void DisableNotifications() override { scheduler_.DisableNotifications(); }
    bool AreNotificationsEnabled() const override { return scheduler_.AreNotificationsEnabled(); }
    void ScheduleNotification(const Notification& notification) override;
    void CancelNotification(std::string_view id) override { scheduler_.CancelNotification(id); }
    void CancelAllNotificationsWithGroupId(const std::optional<std::string>& groupId) override {
        scheduler_.CancelAllNotificationsWithGroupId(groupId);
    }
    bool Contains(std::string_view id) const override { return scheduler_.Contains(id); }

private:
    void OnReceived(const NotificationReceivedEventArgs& received);

    IScheduler& scheduler_;
    IAnalytics& analytics_;
    Connection received_;
};

void AddNotificationEvents(EventClasses& events);

class LocalNotificationsSystem {
public:
    LocalNotificationsSystem(IAnalytics& analytics, IPlatformAdapter& platform)
        : innerScheduler_(platform, repository, settings_), scheduler(innerScheduler_, analytics) {}

private:
    const KorvaneDateTime clock_;
    NotificationSettings settings_;

public:
    NotificationRepository repository{clock_};

private:
    Scheduler innerScheduler_;

public:
    SchedulerAnalyticsDecorator scheduler;
};
