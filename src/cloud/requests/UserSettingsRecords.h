// Records that send the player's document to the service and fetch it.
#pragma once
#include "UserSettingsDTO.h"

struct UserSettingsParameters {
    std::optional<UserSettingsDTO> UserSettings;

    void Members(MemberList& m) { m("userSettings", UserSettings); }
};

// The changes since the service's copy with this version.
struct UserSettingsPatchParameters {
    std::optional<std::string> UserId;  // the owner: somebody else may have signed in meanwhile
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
    std::optional<UserSettingsDTO> UserSettings;  // missing if the service has none
    std::string MinCompatibleVersion;             // of the program
    std::string Digest;  // of UserSettings, see UserSettingsDigest.h; may be empty

    void Members(MemberList& m) {
        m("userSettings", UserSettings);
        m("digest", Digest);
        m("minCompatibleVersion", MinCompatibleVersion);
    }
};
