#pragma once
#include <string_view>

struct VersionNumbers {
    static int Parse(std::string_view text);  // 0 if it isn't a whole number
};
