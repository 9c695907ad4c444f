// The player's document as the game's web service keeps it.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"

struct UserSettingsDTO {
    std::string Id, UserId;
    int Version = 0;  // the service's, of this copy
    Json PrivateSettings, PublicSettings;

    void Members(MemberList& m) {
        m("_id", Id);
        m("privateSettings", PrivateSettings);
        m("publicSettings", PublicSettings);
        m("userId", UserId);
        m("version", Version);
    }
};
