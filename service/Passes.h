// The passes with which players sign in: whose they are, and what proves it. Nobody has a password,
// since only this machine is served.
#pragma once
#include "Database.h"

#include <optional>
#include <string>
#include <string_view>

namespace Passes {
inline constexpr std::string_view issuer = "service:/signin";  // as games know it
inline constexpr std::int64_t secondsOfToken = 3600;

struct Holder {
    std::string id, name;
};

// Whom a token was given to. Nobody when it's too old, or when the consent was taken back.
std::optional<Holder> HolderOf(Database& data, std::string_view token, std::int64_t now);

// The proof that a game gets once its player has consented. For half its life it stays the same, so
// that nothing looks new to whoever asks again.
std::string TokenFor(Database& data, const std::string& consent, std::int64_t now);

// As if they had never been here.
void Forget(Database& data, const std::string& holder);
}  // namespace Passes
