#include "links.h"

#include "strings.h"

#include <algorithm>
#include <charconv>

static std::string Encode(std::string_view text, std::string_view plainSigns) {
    std::string encoded;
    for (const char c : text) {
        const bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') ||
                             (c >= '0' && c <= '9') || plainSigns.contains(c);
        encoded +=
            isPlain ? std::string(1, c) : Format("%{0:X2}", int(static_cast<unsigned char>(c)));
    }
    return encoded;
}

std::string UrlEncode(std::string_view text) { return Encode(text, "-_.~"); }
std::string FileAddress(std::string_view path) { return "file://" + Encode(path, "-_.~/"); }

std::string PercentDecode(std::string_view text) {
    std::string decoded;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const std::string_view digits = text.substr(i + 1, 2);
        unsigned char byte = 0;
        const bool encoded =
            text[i] == '%' && digits.size() == 2 &&
            std::from_chars(digits.begin(), digits.end(), byte, 16).ptr == digits.end();
        decoded += encoded ? char(byte) : text[i];
        if (encoded) i += 2;
    }
    return decoded;
}

std::string UrlDecode(std::string_view text) {
    std::string decoded = PercentDecode(text);
    std::ranges::replace(decoded, '+', ' ');
    return decoded;
}

std::map<std::string, std::string, std::less<>> ParseQueryParams(std::string_view address) {
    address.remove_prefix(address.find('?') + 1);  // removes nothing if there is no "?"
    std::map<std::string, std::string, std::less<>> values;
    for (const std::string_view part : Split(address, '&')) {
        const std::size_t sign = std::min(part.find('='), part.size());
        const std::string_view value = part.substr(std::min(sign + 1, part.size()));
        values.insert_or_assign(UrlDecode(part.substr(0, sign)), UrlDecode(value));
    }
    return values;
}

bool IsOnThisMachine(std::string_view address) {
    constexpr std::string_view scheme = "http://";
    if (!address.starts_with(scheme)) return false;
    const std::string_view rest = address.substr(scheme.size());
    const std::string_view server = rest.substr(0, rest.find_first_of("/?#\\"));
    if (server.contains('@')) return false;
    const std::string_view host = server.starts_with('[') ? server.substr(0, server.find(']') + 1)
                                                          : server.substr(0, server.find(':'));
    return host == "127.0.0.1" || host == "localhost" || host == "[::1]";
}
