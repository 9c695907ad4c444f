#include "RequestSignature.h"

#include "foundation/files/hash.h"

// The key has the first halves of both secrets, the nonce, and then the second halves. If the
// length of a secret is odd, its second half is longer.
std::string RequestSignature::Calculate(std::string_view endpoint, std::string_view body) const {
    const auto middle = secretPart.size() / 2, sharedMiddle = sharedGameSecret.size() / 2;
    std::string key(secretPart.substr(0, middle));
    key.append(sharedGameSecret.substr(0, sharedMiddle));
    key.append(nonceValue);
    key.append(secretPart.substr(middle)).append(sharedGameSecret.substr(sharedMiddle));
    return ToHex(ComputeHmac(HashKind::Sha256, key, std::string(endpoint).append(body)));
}
