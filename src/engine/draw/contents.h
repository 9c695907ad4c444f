// Numbers for what can be shown: the same number is the same picture. Whatever is written gets a
// new one.
#pragma once
#include <cstddef>

inline std::size_t NewContents() {
    static std::size_t last = 0;
    return ++last;
}
