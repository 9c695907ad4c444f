// Notices that reach players while the game is closed.
#pragma once
#include <string>

struct IPushNotification {
    virtual ~IPushNotification() = default;
    virtual bool IsRegisteredForNotifications() const = 0;
    virtual void RegisterForPush() = 0;
    virtual std::string GetPlayerId() const = 0;  // where they go; empty until it is known
};
