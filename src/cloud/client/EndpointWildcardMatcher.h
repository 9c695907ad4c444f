#pragma once
#include <string_view>

struct EndpointWildcardMatcher {
    // A star stands for letters and digits, at least one, and the pattern may fit anywhere:
    // "/game/*/features/*" fits "/game/v1/features/get", not "/game/v3/scheduled-features/get".
    static bool IsMatch(std::string_view actualUrl, std::string_view wildcardUrl);
};
