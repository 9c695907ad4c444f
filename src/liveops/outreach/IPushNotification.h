// Notices that reach players while the game is closed.
#pragma once

struct IPushNotification {
    virtual ~IPushNotification() = default;
    virtual bool IsRegisteredForNotifications() const = 0;
    virtual void RegisterForPush() = 0;
};
