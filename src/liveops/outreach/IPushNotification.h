// Messages from the service to the player. While the game is running, an event is raised for each.
// Players who allow notifications also see them on the desktop while they are in another window.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/json.h"

#include <map>
#include <string>

struct PushNotificationPayload {
    std::string title, body;
    std::string launchURL;  // opened by a click; may be empty
    std::map<std::string, Json> additionalData;
};

struct PushNotificationData {
    PushNotificationPayload payload;
};

// Describes the player with tags, by which the service chooses who gets a message.
struct IPushTagProvider {
    virtual ~IPushTagProvider() = default;
    virtual std::map<std::string, std::string> GetTags() const = 0;
};

struct IPushNotification {
    virtual ~IPushNotification() = default;
    Event<const PushNotificationData&> PushNotificationReceived;

    virtual bool ShouldAskForPermission() const = 0;  // the player hasn't been asked yet
    virtual bool IsRegisteredForNotifications() const = 0;
    virtual std::string GetPlayerId() const = 0;  // the address for messages; empty until known
    virtual void RegisterForPush() = 0;  // the player wants messages; only has an effect once
    virtual void RegisterTagsProvider(const IPushTagProvider& tagProvider) = 0;
    virtual void EnableSubscription() = 0;
    virtual void DisableSubscription() = 0;
};
