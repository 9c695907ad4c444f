// Stands in until notices can be sent: it remembers that the player wants them.
#pragma once
#include "IPushNotification.h"
#include "persistence/store/KorvanePlayerPrefs.h"

struct WishedPushNotification : IPushNotification {
    static constexpr auto WISHED = "PushNotification|Wished";
    bool IsRegisteredForNotifications() const override { return false; }
    void RegisterForPush() override { KorvanePlayerPrefs::SetBool(WISHED, true); }
    std::string GetPlayerId() const override { return {}; }
};
