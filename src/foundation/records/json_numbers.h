// How documents write numbers, and what they accept as one. For this room's sources.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace JsonNumbers {
void Append(std::int64_t whole, std::string& out);

// 15 digits at most: 0.1 as a float is 0.100000001490116. What isn't finite is written as 0.
void Append(double number, std::string& out);

// The whole text has to be the number.
bool ReadWhole(std::string_view text, std::int64_t& whole);
bool Read(std::string_view text, double& number);
}  // namespace JsonNumbers
