#include "FeatureNotifications.h"

#include "FeatureHandlerInterfaces.h"
#include "FeatureTime.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"
#include "liveops/outreach/IScheduler.h"

static std::string NotificationId(const FeatureData& featureData, int beforeTheEnd) {
    return Format("{0}_expires_{1}", featureData.Id, beforeTheEnd);
}

// The times at which to notify the player, in seconds before the end.
static std::vector<int> TimesOf(const IFeatureNotifications* handler) {
    const auto settings = handler ? handler->GetFeatureNotificationSettings() : std::nullopt;
    return settings ? settings->GetNotificationTimes() : std::vector<int>();
}

void FeatureNotifications::Schedule(const IFeatureTypeHandler& handler,
                                    const ActivatedFeatureInstanceData& instance) {
    const auto* const notifying = dynamic_cast<const IFeatureNotifications*>(&handler);
    const std::int64_t now = time_.ServerTime();
    const int left = FeatureTime::DurationLeft(instance, now);
    for (const int before : TimesOf(notifying)) {
        Notification notification;
        notification.Id = NotificationId(instance.GetFeatureData(), before);
        if (before >= left) {  // too late, perhaps because the calendar has changed
            scheduler_.CancelNotification(notification.Id);
            continue;
        }
        notification.UtcWhen = DateHelper::GetDateTimeFromUnixTimestamp(now + left - before);
        notification.Body = notifying->GetNotificationText(TimeSpan::FromSeconds(before), instance);
        notification.ExpiresAfterSeconds =
            before / 6;  // "3 hours" is still right half an hour later
        notification.CustomData[LocalNotificationCustomDataKeys::ORIGIN] = handler.FeatureType();
        scheduler_.ScheduleNotification(notification);
    }
}

void FeatureNotifications::Cancel(const IFeatureTypeHandler& handler,
                                  const FeatureData& featureData) {
    for (const int before : TimesOf(dynamic_cast<const IFeatureNotifications*>(&handler)))
        scheduler_.CancelNotification(NotificationId(featureData, before));
}
