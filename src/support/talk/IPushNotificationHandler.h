// Reports new messages from support while the game is running.
#pragma once
#include "foundation/events/event.h"

namespace support {
struct IPushNotificationHandler {
    virtual ~IPushNotificationHandler() = default;
    Event<> NotificationReceived;
};
}  // namespace support
