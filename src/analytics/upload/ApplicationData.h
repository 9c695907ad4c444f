// Identifies the sender of events: this program, on this device.
#pragma once
#include "foundation/text/text_hash.h"

#include <string>

struct ApplicationData {
    std::string AppId, UserId, Platform, PackageName, VersionName;
    int VersionCode = 0;
    std::string Secret;  // for signing requests

    std::uint32_t UserIdHashCode() const { return WithoutSign(TextHash(UserId)); }
};
