// A device without push messages, for tests that don't need any.
#pragma once
#include "liveops/outreach/IPushNotification.h"

struct NoPushNotification : IPushNotification {
    bool ShouldAskForPermission() const override { return true; }
    bool IsRegisteredForNotifications() const override { return false; }
    std::string GetPlayerId() const override { return {}; }
    void RegisterForPush() override {}
    void RegisterTagsProvider(const IPushTagProvider&) override {}
    void EnableSubscription() override {}
    void DisableSubscription() override {}
};
