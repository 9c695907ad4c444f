// Finds links in texts that people have written: "see example.com/help" has one.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace support {
// Returns the links in the order of the text, all with https. Finds e-mail addresses as well.
std::vector<std::string> ParseUrls(std::string_view text);
}  // namespace support
