// What this installation signs with: random texts, made by the first start that finds none, in the
// user's own configuration folder. Nothing ever replaces them, since stored progress is signed.
#pragma once
#include "foundation/records/members.h"

#include <expected>

class Preferences;

struct InstallationSecrets {
    std::string SHARED_GAME_SECRET;        // preferences, and requests to the game's web service
    std::string HMAC_SIGNATURE_SECRET;     // files that tell of crashes, backups of settings
    std::string KORVANE_ANALYTICS_SECRET;  // events on their way to the collectors
    std::string STORED_ACCOUNTS_SECRET;    // encrypts what signs the player in

    void Members(MemberList& m) {
        m("SHARED_GAME_SECRET", SHARED_GAME_SECRET);
        m("HMAC_SIGNATURE_SECRET", HMAC_SIGNATURE_SECRET);
        m("KORVANE_ANALYTICS_SECRET", KORVANE_ANALYTICS_SECRET);
        m("STORED_ACCOUNTS_SECRET", STORED_ACCOUNTS_SECRET);
    }
    // Files of older versions lack some.
    bool AreComplete() const {
        return !HMAC_SIGNATURE_SECRET.empty() && !KORVANE_ANALYTICS_SECRET.empty() &&
               !STORED_ACCOUNTS_SECRET.empty();
    }

    // An error when these aren't the ones with which the preferences were signed.
    static std::expected<InstallationSecrets, std::string> Open(Preferences& preferences);
    // For programs beside the game: makes none. The folder is the game's fileRoots.configuration.
    static std::expected<InstallationSecrets, std::string> Read(const std::string& folder);
};
