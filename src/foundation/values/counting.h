// Numbers that are counted up and stored.
#pragma once
#include <limits>

// It stops at the largest number: one behind that is negative, and such a section isn't read again.
constexpr int OneMore(int count) {
    return count < std::numeric_limits<int>::max() ? count + 1 : count;
}
