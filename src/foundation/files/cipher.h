// Texts that nobody else can read, and that can't be changed or put into another place.
#pragma once
#include <optional>
#include <string>
#include <string_view>

// Bytes, others each time. The place is where they are kept, such as the name of a slot.
std::string Encrypt(std::string_view secret, std::string_view place, std::string_view text);
// None with another secret, from another place, or when a single bit has changed.
std::optional<std::string> Decrypt(std::string_view secret, std::string_view place,
                                   std::string_view bytes);
