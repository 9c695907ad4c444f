// The account of the player, or of a friend, on the game's service.
#pragma once
#include "foundation/records/members.h"
#include "foundation/text/utf8.h"

struct CloudUser {
    std::string CloudId;      // the service's id for the account
    std::string ExternalId;   // id of the sign-in that it belongs to
    std::string AccountType;  // "google"
    std::string DisplayName;
    std::string AuthSecret;  // signs this user's requests; empty for friends
    bool PushEnabled = false;

    // The display name up to the first space, with at most maxLength letters.
    std::string GetFirstName(int maxLength) const {
        const std::string first = DisplayName.substr(0, DisplayName.find(' '));
        std::string_view rest = first;
        for (int letters = 0; letters < maxLength && !rest.empty(); ++letters) TakeLetter(rest);
        return first.substr(0, first.size() - rest.size());
    }

    bool operator==(const CloudUser&) const = default;
    void Members(MemberList& m) {
        m("_id", CloudId);
        m("externalId", ExternalId);
        m("accountType", AccountType);
        m("displayName", DisplayName);
        m("authSecret", AuthSecret);
        m("pushEnabled", PushEnabled);
    }
};
