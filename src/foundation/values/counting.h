// For counters that are stored.
#pragma once
#include <limits>

// Stops at the largest int: the next number would be negative, which stored sections don't accept.
constexpr int IncrementClamped(int count) {
    return count < std::numeric_limits<int>::max() ? count + 1 : count;
}
