// Base64, for bytes in documents and headers.
#pragma once
#include <expected>
#include <map>
#include <optional>
#include <string>
#include <string_view>

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

// The variant for web addresses, without "=" at the end.
std::string ToBase64Url(std::string_view bytes);
std::optional<std::string> FromBase64Url(std::string_view text);

// Whether a text looks like Base64. Ignores spaces around it.
bool IsBase64String(std::string_view text);

// Decodes and reads "{a=1;b=2}". Parts without "=" are skipped; if a key is repeated, the last
// value wins.
std::expected<std::map<std::string, std::string, std::less<>>, std::string>
Base64StringToDictionary(std::string_view data);
