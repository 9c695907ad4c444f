#include "base64.h"

#include "strings.h"

#include <algorithm>
#include <cstdint>

namespace {
constexpr std::string_view alphabet =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

void Remove(std::string& text, std::string_view unwanted) {
    std::erase_if(text, [&](char c) { return unwanted.contains(c); });
}
}  // namespace

std::string ToBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        const auto byte = [&](std::size_t at) {
            return at < bytes.size() ? std::uint32_t(std::uint8_t(bytes[at])) : 0;
        };
        const std::uint32_t three = byte(i) << 16 | byte(i + 1) << 8 | byte(i + 2);
        for (int shift = 18; shift >= 0; shift -= 6) text += alphabet[three >> shift & 63];
    }
    const std::size_t missing = (3 - bytes.size() % 3) % 3;
    text.replace(text.size() - missing, missing, missing, '=');
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4) return {};
    for (int i = 0; i < 2 && text.ends_with('='); ++i) text.remove_suffix(1);
    std::string bytes;
    bytes.reserve(text.size() * 3 / 4);
    std::uint32_t gathered = 0;
    int bits = 0;
    for (const char c : text) {
        const std::size_t value = alphabet.find(c);
        if (value == alphabet.npos) return {};
        gathered = gathered << 6 | std::uint32_t(value);
        if ((bits += 6) < 8) continue;
        bits -= 8;
        bytes += char(gathered >> bits);
    }
    return bytes;
}

std::string ToBase64Url(std::string_view bytes) {
    std::string text = ToBase64(bytes);
    Remove(text, "=");
    std::ranges::replace(text, '+', '-');
    std::ranges::replace(text, '/', '_');
    return text;
}

std::optional<std::string> FromBase64Url(std::string_view text) {
    if (text.size() % 4 == 1) return {};
    std::string plain(text);
    std::ranges::replace(plain, '-', '+');
    std::ranges::replace(plain, '_', '/');
    plain.resize((plain.size() + 3) / 4 * 4, '=');
    return FromBase64(plain);
}

bool IsBase64String(std::string_view text) {
    text = Trim(text);
    if (text.size() % 4) return false;
    for (int i = 0; i < 3 && text.ends_with('='); ++i) text.remove_suffix(1);
    return text.find_first_not_of(alphabet) == text.npos;
}

std::expected<std::map<std::string, std::string, std::less<>>, std::string>
Base64StringToDictionary(std::string_view data) {
    const auto decoded = FromBase64(Trim(data));
    if (!decoded)
        return std::unexpected(
            "StringExtensions::Base64StringToDictionary - Failed to Convert String. It looks like "
            "the string is not Base64 format. Length " +
            std::to_string(data.size()));
    std::string text = *decoded;
    Remove(text, "{}\" \t\r\n\f\v");
    std::map<std::string, std::string, std::less<>> pairs;
    for (const std::string_view part : Split(text, ';'))
        if (const std::size_t sign = part.find('='); sign != part.npos)
            pairs.insert_or_assign(std::string(part.substr(0, sign)),
                                   std::string(part.substr(sign + 1)));
    return pairs;
}
