// The issuer's proof of a sign-in. It has three parts; the middle one identifies the player. The
// game trusts it without checking the signature, because it comes straight from the issuer.
#pragma once
#include "foundation/records/json.h"

#include <string>

struct IdToken {
    static constexpr const char* IMAGE_KEY = "picture";

    std::string Value;

    // The content of the middle part; null if it can't be read.
    Json ToHashtable() const;
    // Empty if there is no such claim, or if it isn't a string.
    std::string Claim(std::string_view name) const;
    std::int64_t Expiry() const;  // seconds since 1970
};
