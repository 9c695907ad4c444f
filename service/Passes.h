// The passes with which players sign in, and the tokens that prove who they are. There are no
// passwords, because the service is only for this machine.
#pragma once
#include "Database.h"

#include <optional>
#include <string>
#include <string_view>

namespace Passes {
inline constexpr std::string_view issuer = "service:/signin";  // the tokens' "iss" claim
inline constexpr std::int64_t tokenLifetimeSeconds = 3600;

struct Holder {
    std::string id, name;
};

// Returns the player to whom a token was given. Not set if the token is invalid or has expired, or
// if the player has withdrawn their consent or deleted their account.
std::optional<Holder> HolderOf(Database& data, std::string_view token, std::int64_t now);

// The token that a game gets once its player has consented. It stays the same for half its
// lifetime, so that repeated requests return the same one.
std::string TokenFor(Database& data, const std::string& consent, std::int64_t now);

// Deletes the pass and all consents that were given with it.
void Delete(Database& data, const std::string& holder);
}  // namespace Passes
