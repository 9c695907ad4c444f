// How the player's document goes to the service and comes back.
#pragma once
#include "UserSettingsDTO.h"

struct UserSettingsParameters {
    std::optional<UserSettingsDTO> UserSettings;

    void Members(MemberList& m) { m("userSettings", UserSettings); }
};

// What has changed since the service's copy of that version.
struct UserSettingsPatchParameters {
    std::optional<std::string> UserId;  // whose: the player may have changed meanwhile
    int Version = 0;
    Json Set, Unset;

    void Members(MemberList& m) {
        m("userId", UserId);
        m("version", Version);
        m("set", Set);
        m("unset", Unset);
    }
};

struct UserSettingsResult {
    std::optional<UserSettingsDTO> UserSettings;  // none: the service has none
    std::string MinCompatibleVersion;             // of the program
    std::string Digest;  // of what was sent, see UserSettingsDigest.h; empty: it doesn't say

    void Members(MemberList& m) {
        m("userSettings", UserSettings);
        m("digest", Digest);
        m("minCompatibleVersion", MinCompatibleVersion);
    }
};
