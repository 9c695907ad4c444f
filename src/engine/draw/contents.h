// Numbers that identify the contents of textures and meshes: the same number means the same
// contents. Anything that is written gets a new number.
#pragma once
#include <cstddef>

inline std::size_t NewContents() {
    static std::size_t last = 0;
    return ++last;
}
