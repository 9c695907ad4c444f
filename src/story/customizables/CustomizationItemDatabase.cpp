/*
 * Checks whether an item has all the tags that a database asks for.
 */
#include "CustomizationItemDatabase.h"

#include <algorithm>

bool TagMatcher::Match(const std::vector<std::string>& tags,
                       const std::vector<std::string>& requiredTags) const {
    // True if nothing is required.
    return std::ranges::all_of(requiredTags, [&](const std::string& required) {
        return std::ranges::find(tags, required) != tags.end();
    });
}
