#include "json_numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

void JsonNumbers::Append(std::int64_t whole, std::string& out) {
    char room[24];
    out.append(room, std::to_chars(room, room + sizeof room, whole).ptr);
}

void JsonNumbers::Append(double number, std::string& out) {
    if (!std::isfinite(number) || number == 0) number = 0;  // writes "-0" as "0" too
    char room[32];
    const char* end =
        std::to_chars(room, room + sizeof room, number, std::chars_format::general, 15).ptr;
    for (const char* c = room; c < end; ++c) out += *c == 'e' ? 'E' : *c;
}

bool JsonNumbers::ReadInteger(std::string_view text, std::int64_t& whole) {
    if (text.starts_with('+')) text.remove_prefix(1);
    const char* end = text.data() + text.size();
    const auto [stopped, error] = std::from_chars(text.data(), end, whole);
    return stopped == end && error == std::errc();
}

bool JsonNumbers::Read(std::string_view text, double& number) {
    if (text.starts_with('+')) text.remove_prefix(1);
    const char* end = text.data() + text.size();
    const auto [stopped, error] = std::from_chars(text.data(), end, number);
    if (error == std::errc::result_out_of_range) {
        const bool isTiny = text.contains("e-") || text.contains("E-");
        number = isTiny ? 0 : std::numeric_limits<double>::infinity();
    }
    return stopped == end && error != std::errc::invalid_argument;
}
