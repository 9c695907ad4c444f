// A backup of the player's document on its way to the service, which checks it by the same rules.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <string>

// What is signed. Of the two ids only one is there: that of the installation, if it has one.
struct BackupRequestDto {
    static constexpr const char *path = "/save", *signatureHeader = "x-korvane-backup-signature";

    std::optional<std::string> deviceUid, installId;
    std::string game;
    std::string userSettings;  // the compressed file in Base64
    // When the player went back to an older save, and gave this one up for it; in seconds since
    // 1970. A form like any other hasn't this.
    std::optional<std::int64_t> replacedAt;

    void Members(MemberList& m) {
        m("deviceUid", deviceUid);
        m("installId", installId);
        m("game", game);
        m("userSettings", userSettings);
        m("replacedAt", replacedAt);
    }
    std::string Signature(std::string_view secret) const;
};

struct BackupResponseDto {
    static constexpr int SUCCESS_RETURN_CODE = 0, UNAUTHORIZED_RETURN_CODE = -7,
                         BAD_REQUEST_RETURN_CODE = 10;

    std::optional<int> returnCode;

    void Members(MemberList& m) { m("returnCode", returnCode); }
};
