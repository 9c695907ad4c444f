// All notices that are scheduled and not due yet. They outlive the game's end, and being switched
// off.
#pragma once
#include "IScheduler.h"
#include "foundation/records/kinds.h"
#include "foundation/time/calendar_clock.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <memory>
#include <vector>

// Whoever has one of them keeps it, whatever becomes of the list.
using ScheduledNotification = std::shared_ptr<Notification>;
using ScheduledNotifications = std::vector<ScheduledNotification>;

class NotificationRepository {
public:
    explicit NotificationRepository(const IKorvaneDateTime& clock) : clock_(clock) {}

    // Each of these first drops what is past.
    ScheduledNotification GetById(std::string_view id);  // or null
    ScheduledNotifications GetAll();
    ScheduledNotifications GetAllWithGroupId(const std::optional<std::string>& groupId);

    void Add(const Notification& notification);
    void Remove(const ScheduledNotification& notification);
    void RemoveAllWithGroupId(const std::optional<std::string>& groupId);

private:
    void DropWhatIsPast();

    const IKorvaneDateTime& clock_;
    PlayerPrefsSignedString slot_{"LocalNotifications", "Notifications"};
    LocalStorageJSONObject<ScheduledNotifications> storage_{slot_};
    ScheduledNotifications scheduled_ = storage_.Load();
};
