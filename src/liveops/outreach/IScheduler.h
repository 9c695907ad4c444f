// Schedules notifications for players who are away from the game.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"

#include <map>

class MemberList;

struct Notification {
    DateTime UtcWhen;
    std::optional<std::string> Title;
    std::string Subtitle;
    std::optional<std::string> Body;
    bool IsImportant = false;
    int BadgeCount = 1;
    int ExpiresAfterSeconds = 0;  // not shown after this time; 0 means no limit
    std::string Id;
    std::map<std::string, std::string> CustomData;  // returned when the notification is received
    std::optional<std::string> GroupId;

    void Members(MemberList& m);
};

struct LocalNotificationCustomDataKeys {
    static constexpr auto ID = "id", ORIGIN = "originId";  // ORIGIN: what scheduled it
};

struct NotificationReceivedEventArgs {
    ::Notification Notification;
    // True if the player has opened the game with a click on the notification.
    bool ReceivedInBackground = false;
};

struct IScheduler {
    virtual ~IScheduler() = default;
    Event<const NotificationReceivedEventArgs&> NotificationReceived;

    // Disabled notifications stay scheduled, but aren't shown.
    virtual void EnableNotifications() = 0;
    virtual void DisableNotifications() = 0;
    virtual bool AreNotificationsEnabled() const = 0;

    // Replaces an earlier notification with the same id.
    virtual void ScheduleNotification(const Notification& notification) = 0;
    virtual void CancelNotification(std::string_view id) = 0;
    // If groupId is nullopt, cancels all notifications without a group.
    virtual void CancelAllNotificationsWithGroupId(const std::optional<std::string>& groupId) = 0;
    virtual bool Contains(std::string_view id) const = 0;
};
