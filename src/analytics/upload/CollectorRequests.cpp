/*
 * Signs a request body with HMAC-SHA256 and writes the result as hex.
 */
#include "CollectorRequests.h"

#include "foundation/files/hash.h"

std::string analytics::Signature(std::string_view secret, std::string_view body) {
    return ToHex(ComputeHmac(HashKind::Sha256, secret, body));
}
