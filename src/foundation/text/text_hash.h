// Hashes a text, with the same result on every machine and in every version. It decides, for
// example, which server gets a player's analytics first, and which devices are measured.
#pragma once
#include <cstdint>
#include <string_view>

inline constexpr std::uint32_t textHashStart = 5381;

// Hashes the text in units of UTF-16, up to the first zero.
std::int32_t TextHash(std::string_view text, std::uint32_t start = textHashStart);

// To choose one of several: WithoutSign(TextHash(id)) % count. Also works for the smallest int.
constexpr std::uint32_t WithoutSign(std::int32_t hash) {
    return hash < 0 ? 0 - std::uint32_t(hash) : std::uint32_t(hash);
}
