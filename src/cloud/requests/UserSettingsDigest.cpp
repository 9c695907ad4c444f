#include "UserSettingsDigest.h"

#include "foundation/files/hash.h"
#include "foundation/records/json_serializer.h"

std::string DigestOf(const UserSettingsDTO& userSettings) {
    return ToHex(ComputeHash(HashKind::Sha1, JsonSerializer::Encode(userSettings)));
}

bool IsIntact(const UserSettingsResult& result) {
    return !result.UserSettings || result.Digest.empty() ||
           result.Digest == DigestOf(*result.UserSettings);
}
