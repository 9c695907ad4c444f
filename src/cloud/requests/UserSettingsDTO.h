// The player's document as the game's web service keeps it.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"

#include <optional>

struct UserSettingsDTO {
    std::optional<std::string> Id;
    Json PrivateSettings, PublicSettings;
    std::optional<std::string> UserId;
    int Version = 0;  // of this copy, counted by the service

    // Games check a digest of these members (UserSettingsDigest.h). If you change them, saves can't
    // be synchronised between a game and a service of different versions.
    void Members(MemberList& m) {
        m("_id", Id);
        m("privateSettings", PrivateSettings);
        m("publicSettings", PublicSettings);
        m("userId", UserId);
        m("version", Version);
    }
};
