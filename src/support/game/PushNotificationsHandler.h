// Raises NotificationReceived for push notifications about new support messages.
#pragma once
#include "liveops/outreach/IPushNotification.h"
#include "support/talk/IPushNotificationHandler.h"

namespace support {
class PushNotificationsHandler final : public IPushNotificationHandler {
public:
    explicit PushNotificationsHandler(IPushNotification& pushNotification)
        : received_(pushNotification.PushNotificationReceived.Connect(
              [this](const PushNotificationData& data) { OnNotificationReceived(data); })) {}

private:
    void OnNotificationReceived(const PushNotificationData& data) const;

    const Connection received_;
};
}  // namespace support
