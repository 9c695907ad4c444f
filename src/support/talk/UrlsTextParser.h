// Finds links in texts that people have written: "see example.com/help" has one.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace support {
// In the order in which they stand there, all with https. Addresses of mail count as well.
std::vector<std::string> ParseUrls(std::string_view text);
}  // namespace support
