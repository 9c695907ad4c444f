// Encrypts text so that nobody else can read it, nor change it or move it to another place
// unnoticed.
#pragma once
#include <optional>
#include <string>
#include <string_view>

// Returns different bytes each time. The place is where they are kept, such as the name of a slot.
std::string Encrypt(std::string_view secret, std::string_view place, std::string_view text);
// Empty if the secret or the place is different, or if even one bit has changed.
std::optional<std::string> Decrypt(std::string_view secret, std::string_view place,
                                   std::string_view bytes);
