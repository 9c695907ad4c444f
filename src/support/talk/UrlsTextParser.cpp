#include "UrlsTextParser.h"

#include <algorithm>

namespace support {
namespace {
// A link is a run of characters that ends with a dot and a top-level domain, such as "com", and
// then a tail. Everything in the run belongs to the link, even a bracket.
constexpr std::size_t longestRun = 256, shortestRun = 2, shortestEnd = 2, longestEnd = 6;

bool IsWordLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}
bool IsInRun(char c) { return IsWordLetter(c) || std::string_view("()?:/.@%+~#=").contains(c); }
bool IsInTail(char c) { return IsWordLetter(c) || std::string_view("-@:%+.~#?&/=").contains(c); }

// Returns the end of the top-level domain that starts after this dot, or 0 if there is none.
std::size_t EndOfName(std::string_view text, std::size_t dot) {
    std::size_t at = dot + 1;
    while (at < text.size() && at <= dot + longestEnd && text[at] >= 'a' && text[at] <= 'z') ++at;
    const bool isWhole = at == text.size() || !IsWordLetter(text[at]);
    return isWhole && at > dot + shortestEnd ? at : 0;
}

std::string WithHttps(std::string_view link) {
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
        if (!IsInRun(text[at])) run = at + 1;
        if (text[at] != '.' || at < run + shortestRun) continue;
        std::size_t end = EndOfName(text, at);
        if (!end) continue;
        // The link starts as early as possible, and then reaches as far as possible.
        const std::size_t start = std::max(run, at < longestRun ? 0 : at - longestRun);
        for (std::size_t next = at + 1;
             next < text.size() && next <= start + longestRun && IsInRun(text[next]); ++next)
            if (const std::size_t later = text[next] == '.' ? EndOfName(text, next) : 0)
                end = later;
        while (end < text.size() && IsInTail(text[end])) ++end;
        links.push_back(WithHttps(text.substr(start, end - start)));
        run = end;
        at = end - 1;
    }
    return links;
}
}  // namespace support
