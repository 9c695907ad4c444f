// Messages that the service sends to the player. All modules that listen hear them while the game
// runs; only who has said yes also sees them on the desktop.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/json.h"

#include <map>
#include <string>

struct PushNotificationPayload {
    std::string title, body;
    std::string launchURL;  // where a click leads; may be empty
    std::map<std::string, Json> additionalData;
};

struct PushNotificationData {
    PushNotificationPayload payload;
};

// What the service may know of a player when it chooses whom to write to.
struct IPushTagProvider {
    virtual ~IPushTagProvider() = default;
    virtual std::map<std::string, std::string> GetTags() const = 0;
};

struct IPushNotification {
    virtual ~IPushNotification() = default;
    Event<const PushNotificationData&> PushNotificationReceived;

    virtual bool ShouldAskForPermission() const = 0;  // nobody has answered so far
    virtual bool IsRegisteredForNotifications() const = 0;
    virtual std::string GetPlayerId() const = 0;  // where they go; empty until it is known
    virtual void RegisterForPush() = 0;           // asks for the permission, once
    virtual void RegisterTagsProvider(const IPushTagProvider& tagProvider) = 0;
    virtual void EnableSubscription() = 0;
    virtual void DisableSubscription() = 0;
};
