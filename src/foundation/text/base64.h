// Bytes as letters that every document and header can hold.
#pragma once
#include <expected>
#include <map>
#include <optional>
#include <string>
#include <string_view>

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

// The same with letters that may stand in an address, and without "=" at the end.
std::string ToBase64Url(std::string_view bytes);
std::optional<std::string> FromBase64Url(std::string_view text);

// Whether it looks like it, with blanks around.
bool IsBase64String(std::string_view text);

// Reads "{a=1;b=2}" in that form. A part without "=" is skipped, of a repeated key the last value
// counts.
std::expected<std::map<std::string, std::string, std::less<>>, std::string>
Base64StringToDictionary(std::string_view data);
