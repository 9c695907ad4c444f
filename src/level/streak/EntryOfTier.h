// Templates have lists with an entry for each tier. The last one serves higher tiers; null without
// any.
#pragma once
#include <algorithm>
#include <vector>

template <class T> const T* EntryOfTier(const std::vector<T>& entries, int index) {
    return entries.empty() ? nullptr
                           : &entries[std::size_t(std::clamp(index, 0, int(entries.size()) - 1))];
}
