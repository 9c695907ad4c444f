// Notices that the player gets while the game isn't in front.
#pragma once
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
    std::string Id;
    std::map<std::string, std::string> CustomData;  // "originId": who has scheduled it
    std::optional<std::string> GroupId;

    void Members(MemberList& m);
};

struct IScheduler {
    virtual ~IScheduler() = default;
    virtual void ScheduleNotification(const Notification& notification) = 0;  // replaces its id's
    virtual void CancelNotification(std::string_view id) = 0;
};
