// All scheduled notifications that aren't due yet. They are kept when the game is closed, and while
// notifications are switched off.
#pragma once
#include "IScheduler.h"
#include "foundation/records/kinds.h"
#include "foundation/time/calendar_clock.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <memory>
#include <vector>

// Shared, so it stays valid when it's removed from the list.
using ScheduledNotification = std::shared_ptr<Notification>;
using ScheduledNotifications = std::vector<ScheduledNotification>;

class NotificationRepository {
public:
    explicit NotificationRepository(const IKorvaneDateTime& clock) : clock_(clock) {}

    // These three first remove notifications whose time has passed.
    ScheduledNotification GetById(std::string_view id);  // or null
    ScheduledNotifications GetAll();
    ScheduledNotifications GetAllWithGroupId(const std::optional<std::string>& groupId);

    void Add(const Notification& notification);
    void Remove(const ScheduledNotification& notification);
    void RemoveAllWithGroupId(const std::optional<std::string>& groupId);

private:
    void DropPastNotifications();

    const IKorvaneDateTime& clock_;
    PlayerPrefsSignedString slot_{"LocalNotifications", "Notifications"};
    LocalStorageJSONObject<ScheduledNotifications> storage_{slot_};
    ScheduledNotifications scheduled_ = storage_.Load();
};
