#include "NotificationRepository.h"

#include "foundation/time/date_helper.h"

void Notification::Members(MemberList& m) {
    m("utcWhen", UtcWhen);
    m("title", Title);
    m("subtitle", Subtitle);
    m("body", Body);
    m("isImportant", IsImportant);
    m("badgeCount", BadgeCount);
    m("trueFor", ExpiresAfterSeconds);
    m("id", Id);
    m("customData", CustomData);
    m("groupId", GroupId);
}

// Also removes nulls, which a damaged list may contain.
void NotificationRepository::DropPastNotifications() {
    const double now = DateTimeExtensions::ToUtcEpoch(clock_.UtcNow());
    std::erase_if(scheduled_, [now](const ScheduledNotification& one) {
        return !one || DateTimeExtensions::ToUtcEpoch(one->UtcWhen) < now;
    });
    storage_.Save(scheduled_);
}

ScheduledNotifications NotificationRepository::GetAll() {
    DropPastNotifications();
    return scheduled_;
}

ScheduledNotification NotificationRepository::GetById(std::string_view id) {
    for (const ScheduledNotification& one : GetAll())
        if (one->Id == id) return one;
    return nullptr;
}

ScheduledNotifications NotificationRepository::GetAllWithGroupId(
    const std::optional<std::string>& groupId) {
    ScheduledNotifications all = GetAll();
    std::erase_if(all, [&](const ScheduledNotification& one) { return one->GroupId != groupId; });
    return all;
}

void NotificationRepository::Add(const Notification& notification) {
    scheduled_.push_back(std::make_shared<Notification>(notification));
    storage_.Save(scheduled_);
}

void NotificationRepository::Remove(const ScheduledNotification& notification) {
    std::erase(scheduled_, notification);
    storage_.Save(scheduled_);
}

void NotificationRepository::RemoveAllWithGroupId(const std::optional<std::string>& groupId) {
    std::erase_if(scheduled_,
                  [&](const ScheduledNotification& one) { return one->GroupId == groupId; });
    storage_.Save(scheduled_);
}
