// What this installation signs with: random texts, made by the first start that finds none, in the
// user's own configuration folder. Nothing ever replaces them, since stored progress is signed.
#pragma once
#include "foundation/records/members.h"

#include <expected>

class Preferences;

struct InstallationSecrets {
    std::string SHARED_GAME_SECRET;
    void Members(MemberList& m) { m("SHARED_GAME_SECRET", SHARED_GAME_SECRET); }

    // An error when these aren't the ones with which the preferences were signed.
    static std::expected<InstallationSecrets, std::string> Open(Preferences& preferences);
};
