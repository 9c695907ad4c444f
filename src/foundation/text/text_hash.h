// The number of a text, the same on every machine and in every version. Which server a device
// begins with and who belongs to which group rest on it.
#pragma once
#include <cstdint>
#include <string_view>

inline constexpr std::uint32_t textHashStart = 5381;

// Counts in units of UTF-16, up to the first zero.
std::int32_t TextHash(std::string_view text, std::uint32_t start = textHashStart);

// For choosing one of several: WithoutSign(TextHash(id)) % count. No number is too small for it.
constexpr std::uint32_t WithoutSign(std::int32_t hash) {
    return hash < 0 ? 0 - std::uint32_t(hash) : std::uint32_t(hash);
}
