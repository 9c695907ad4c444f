// Notices that the player gets while the game isn't in front.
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
    int TrueForSeconds = 0;  // then it isn't shown any more; 0: always
    std::string Id;
    std::map<std::string, std::string> CustomData;  // comes back with it when it is received
    std::optional<std::string> GroupId;

    void Members(MemberList& m);
};

struct LocalNotificationCustomDataKeys {
    static constexpr auto ID = "id", ORIGIN = "originId";  // the second: who has scheduled it
};

struct NotificationReceivedEventArgs {
    ::Notification Notification;
    bool ReceivedInBackground = false;  // the player has opened the game through it
};

struct IScheduler {
    virtual ~IScheduler() = default;
    Event<const NotificationReceivedEventArgs&> NotificationReceived;

    // While they are disabled all stay scheduled, but none is shown.
    virtual void EnableNotifications() = 0;
    virtual void DisableNotifications() = 0;
    virtual bool AreNotificationsEnabled() const = 0;

    virtual void ScheduleNotification(const Notification& notification) = 0;  // replaces its id's
    virtual void CancelNotification(std::string_view id) = 0;
    // Without a group: all that have none.
    virtual void CancelAllNotificationsWithGroupId(const std::optional<std::string>& groupId) = 0;
    virtual bool Contains(std::string_view id) const = 0;
};
