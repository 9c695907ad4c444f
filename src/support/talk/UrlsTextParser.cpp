#include "UrlsTextParser.h"

#include <algorithm>

namespace support {
namespace {
// A link is a run of characters that ends with a dot and a top-level domain, such as "com", and
// then a tail. Everything in the run belongs to the link, even a bracket.
constexpr std::size_t maxRunLength = 256, minRunLength = 2, minDomainLength = 2,
                      maxDomainLength = 6;

bool IsWordLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}
bool IsLinkCharacter(char c) {
    return IsWordLetter(c) || std::string_view("()?:/.@%+~#=").contains(c);
}
bool IsLinkTailCharacter(char c) {
    return IsWordLetter(c) || std::string_view("-@:%+.~#?&/=").contains(c);
}

// Returns the end of the top-level domain that starts after this dot, or 0 if there is none.
std::size_t FindDomainEnd(std::string_view text, std::size_t dot) {
    std::size_t at = dot + 1;
    while (at < text.size() && at <= dot + maxDomainLength && text[at] >= 'a' && text[at] <= 'z')
        ++at;
    const bool isWhole = at == text.size() || !IsWordLetter(text[at]);
    return isWhole && at > dot + minDomainLength ? at : 0;
}

std::string ForceHttps(std::string_view link) {
    constexpr std::string_view http = "http://", https = "https://";
    if (link.starts_with(https)) return std::string(link);
    if (!link.starts_with(http)) return std::string(https).append(link);
    std::string safe;
    for (std::size_t at = 0; at < link.size();) {
        const bool isScheme = link.substr(at).starts_with(http);
        safe += isScheme ? https : link.substr(at, 1);
        at += isScheme ? http.size() : 1;
    }
    return safe;
}
}  // namespace

std::vector<std::string> ParseUrls(std::string_view text) {
    std::vector<std::string> links;
    std::size_t run = 0;  // start of the current run
    for (std::size_t at = 0; at < text.size(); ++at) {
        if (!IsLinkCharacter(text[at])) run = at + 1;
        if (text[at] != '.' || at < run + minRunLength) continue;
        std::size_t end = FindDomainEnd(text, at);
        if (!end) continue;
        // The link starts as early as possible, and then reaches as far as possible.
        const std::size_t start = std::max(run, at < maxRunLength ? 0 : at - maxRunLength);
        for (std::size_t next = at + 1;
             next < text.size() && next <= start + maxRunLength && IsLinkCharacter(text[next]);
             ++next)
            if (const std::size_t later = text[next] == '.' ? FindDomainEnd(text, next) : 0)
                end = later;
        while (end < text.size() && IsLinkTailCharacter(text[end])) ++end;
        links.push_back(ForceHttps(text.substr(start, end - start)));
        run = end;
        at = end - 1;
    }
    return links;
}
}  // namespace support
