// Records that describe the player's machine, and the service's entry for it.
#pragma once
#include "foundation/records/members.h"

#include <optional>

struct LocalDeviceInfoDTO {
    std::optional<std::string> Uid, Type, Store;
    std::optional<std::string> SystemLanguage;  // its name, as in "English"
    bool PushEnabled = false;
    std::optional<std::string> GameThriveId;  // the player's address for notifications
    std::optional<std::string> PushNotificationToken;

    void Members(MemberList& m) {
        m("uid", Uid);
        m("type", Type);
        m("store", Store);
        m("systemLanguage", SystemLanguage);
        m("pushEnabled", PushEnabled);
        m("gameThriveId", GameThriveId);
        m("pushNotificationToken", PushNotificationToken);
    }
};

struct CreateOrUpdateDeviceParameters {
    std::optional<LocalDeviceInfoDTO> Device;

    void Members(MemberList& m) { m("device", Device); }
};

struct CloudDeviceDTO {
    std::string Id, InstallId, PlayerId;
    bool PushEnabled = false;
    std::string CountryCode;

    void Members(MemberList& m) {
        m("_id", Id);
        m("installId", InstallId);
        m("playerId", PlayerId);
        m("pushEnabled", PushEnabled);
        m("countryCode", CountryCode);
    }
};

struct CreateOrUpdateDeviceResult {
    std::optional<CloudDeviceDTO> Device;

    void Members(MemberList& m) { m("device", Device); }
};
