// What this installation signs with: random texts, made by the first start that finds none, in the
// user's own configuration folder. Nothing ever replaces them, since stored progress is signed.
#pragma once
#include "foundation/records/members.h"

#include <algorithm>
#include <expected>
#include <span>

class Preferences;

struct InstallationSecrets {
    std::string SHARED_GAME_SECRET;        // preferences, and requests to the game's web service
    std::string HMAC_SIGNATURE_SECRET;     // files that tell of crashes, backups of settings
    std::string KORVANE_ANALYTICS_SECRET;  // events on their way to the collectors
    std::string STORED_ACCOUNTS_SECRET;    // encrypts what signs the player in

    // The game's accounts with services outside of the house.
    std::string MEDVANE_APP_KEY;                          // ads
    std::string ATTRIBRA_API_KEY, ATTRIBRA_API_SECRET;    // where players come from
    std::string CLOUD_STORAGE_KEY, CLOUD_STORAGE_SECRET;  // files in a cloud

    void Members(MemberList& m) {
        for (const auto& [name, secret] : All()) m(name, this->*secret);
    }
    // Files of older versions lack some.
    bool AreComplete() const {
        return std::ranges::none_of(
            All(), [this](const Named& one) { return (this->*one.secret).empty(); });
    }
    void Complete(std::string (*makeSecret)()) {
        for (const auto& [name, secret] : All())
            if ((this->*secret).empty()) this->*secret = makeSecret();
    }

    // An error when these aren't the ones with which the preferences were signed.
    static std::expected<InstallationSecrets, std::string> Open(Preferences& preferences);
    // For programs beside the game: makes none. The folder is the game's fileRoots.configuration.
    static std::expected<InstallationSecrets, std::string> Read(const std::string& folder);

private:
    struct Named {
        const char* name;
        std::string InstallationSecrets::* secret;
    };
    static std::span<const Named> All();
};
