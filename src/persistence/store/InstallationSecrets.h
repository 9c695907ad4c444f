// The secrets of this installation: random strings that the first start creates in the user's
// configuration folder. They are never replaced, because stored progress is signed with them. The
// preferences have a copy of the two that they need.
#pragma once
#include "foundation/records/members.h"

#include <algorithm>
#include <expected>
#include <span>

class Preferences;

struct InstallationSecrets {
    std::string SHARED_GAME_SECRET;        // preferences, and requests to the game's web service
    std::string HMAC_SIGNATURE_SECRET;     // crash reports, backups of settings
    std::string KORVANE_ANALYTICS_SECRET;  // events sent to the collectors
    std::string STORED_ACCOUNTS_SECRET;    // encrypts sign-in data

    // Keys for the game's accounts with outside services.
    std::string MEDVANE_APP_KEY;                          // ads
    std::string ATTRIBRA_API_KEY, ATTRIBRA_API_SECRET;    // attribution: where players come from
    std::string CLOUD_STORAGE_KEY, CLOUD_STORAGE_SECRET;  // cloud storage for files

    void Members(MemberList& m) {
        for (const auto& [name, secret] : All()) m(name, this->*secret);
    }
    // False for files from older versions, which lack some of the secrets.
    bool AreComplete() const {
        return std::ranges::none_of(
            All(), [this](const NamedSecret& one) { return (this->*one.secret).empty(); });
    }
    void Complete(std::string (*makeSecret)()) {
        for (const auto& [name, secret] : All())
            if ((this->*secret).empty()) this->*secret = makeSecret();
    }

    // Fails if the secret that signed the preferences is lost. If they come from another
    // installation, STORED_ACCOUNTS_SECRET is theirs, and all others are those of this one.
    static std::expected<InstallationSecrets, std::string> Open(Preferences& preferences);
    // For other programs: never creates secrets. The folder is the game's fileRoots.configuration.
    static std::expected<InstallationSecrets, std::string> Read(const std::string& folder);

    // The names of the copies in the preferences. Reports leave them out because of their ending.
    static constexpr const char *ownGameSecret = "SHARED_GAME_SECRET.credentials",
                                *ownAccountsSecret = "STORED_ACCOUNTS_SECRET.credentials";

private:
    struct NamedSecret {
        const char* name;
        std::string InstallationSecrets::* secret;
    };
    static std::span<const NamedSecret> All();
};
