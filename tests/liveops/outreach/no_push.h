// A device that gets no messages, for tests of those who only ask about them.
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
