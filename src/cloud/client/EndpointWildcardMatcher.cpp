#include "EndpointWildcardMatcher.h"

namespace {
bool IsLetterOrDigit(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
}

bool StartsWithPattern(std::string_view url, std::string_view pattern) {
    if (pattern.empty()) return true;
    if (url.empty()) return false;
    if (pattern.front() != '*')
        return url.front() == pattern.front() &&
               StartsWithPattern(url.substr(1), pattern.substr(1));
    for (std::size_t length = 1; length <= url.size() && IsLetterOrDigit(url[length - 1]); ++length)
        if (StartsWithPattern(url.substr(length), pattern.substr(1))) return true;
    return false;
}
}  // namespace

bool EndpointWildcardMatcher::IsMatch(std::string_view actualUrl, std::string_view wildcardUrl) {
    for (std::size_t start = 0; start <= actualUrl.size(); ++start)
        if (StartsWithPattern(actualUrl.substr(start), wildcardUrl)) return true;
    return false;
}
