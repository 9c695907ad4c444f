// The proof of a sign-in, as its issuer has written it: three parts, of which the middle one tells
// who it is. The game believes it because it comes straight from the issuer.
#pragma once
#include "foundation/records/json.h"

#include <string>

struct IdToken {
    static constexpr const char* IMAGE_KEY = "picture";

    std::string Value;

    // What it tells; nothing where it can't be read.
    Json ToHashtable() const;
    // Empty where there is none, or where it is no text.
    std::string Claim(std::string_view name) const;
    std::int64_t Expiry() const;  // seconds since 1970
};
