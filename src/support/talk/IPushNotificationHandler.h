// Somebody at the desk has written while the game runs.
#pragma once
#include "foundation/events/event.h"

namespace support {
struct IPushNotificationHandler {
    virtual ~IPushNotificationHandler() = default;
    Event<> NotificationReceived;
};
}  // namespace support
