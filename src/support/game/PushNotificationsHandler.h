// Picks out of all messages to the player those that say that the desk has written.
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
