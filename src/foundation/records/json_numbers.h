// Writes and reads the numbers of documents.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace JsonNumbers {
void Append(std::int64_t whole, std::string& out);

// Writes 15 digits at most: 0.1 as a float is 0.100000001490116. Infinity and NaN become 0.
void Append(double number, std::string& out);

// True if the whole text is a number.
bool ReadInteger(std::string_view text, std::int64_t& whole);
bool Read(std::string_view text, double& number);
}  // namespace JsonNumbers
