// How the player's document goes to the service and comes back.
#pragma once
#include "UserSettingsDTO.h"

struct UserSettingsParameters {
    std::optional<UserSettingsDTO> UserSettings;

    void Members(MemberList& m) { m("userSettings", UserSettings); }
};

// What has changed since the service's copy of that version.
struct UserSettingsPatchParameters {
    int Version = 0;
    Json Set, Unset;

    void Members(MemberList& m) {
        m("version", Version);
        m("set", Set);
        m("unset", Unset);
    }
};

struct UserSettingsResult {
    std::optional<UserSettingsDTO> UserSettings;  // none: the service has none
    std::string MinCompatibleVersion;             // of the program

    void Members(MemberList& m) {
        m("userSettings", UserSettings);
        m("minCompatibleVersion", MinCompatibleVersion);
    }
};
