// The request that sends a backup of the player's document. The service checks it with the same
// code.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <string>

// The signed content. Has only one of the two ids: installId, if the installation has one. New
// members must be optional; otherwise, the service refuses the backups of older games.
struct BackupRequestDto {
    static constexpr const char *path = "/save", *signatureHeader = "x-korvane-backup-signature";

    std::optional<std::string> deviceUid, installId;
    std::string game;
    std::string userSettings;  // the compressed file in Base64
    // Only set for a save that the player has replaced by an older one: when that happened, in
    // seconds since 1970.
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
