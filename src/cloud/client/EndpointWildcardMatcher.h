#pragma once
#include <string_view>

struct EndpointWildcardMatcher {
    // A star matches one or more letters and digits, and the pattern may match anywhere in the URL:
    // "/game/*/features/*" matches "/game/v1/features/get", not "/game/v3/scheduled-features/get".
    static bool IsMatch(std::string_view actualUrl, std::string_view wildcardUrl);
};
