#include "BackupRequest.h"

#include "foundation/files/hash.h"
#include "foundation/records/json_serializer.h"

std::string BackupRequestDto::Signature(std::string_view secret) const {
    return ToHex(ComputeHmac(HashKind::Sha256, secret, JsonSerializer::Encode(*this)));
}
