// Compresses bytes into the gzip format, and back.
#pragma once
#include <expected>
#include <string>
#include <string_view>

std::string Compress(std::string_view bytes);

// The limit protects the memory from hostile data. The error says what is wrong with the bytes, and
// begins with tooLongError if they unpack to more than mostBytes.
inline constexpr std::string_view tooLongError = "unpacks to more than ";
std::expected<std::string, std::string> Decompress(std::string_view bytes, std::size_t mostBytes);
