// Bytes made smaller, as .gz files hold them.
#pragma once
#include <expected>
#include <string>
#include <string_view>

std::string Compress(std::string_view bytes);

// What comes from outside may be made to fill the memory, so it has a limit. The error says what is
// wrong with the bytes.
std::expected<std::string, std::string> Decompress(std::string_view bytes, std::size_t mostBytes);
