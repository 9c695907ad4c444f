// Finds a tier's entry in a list from a template. Higher tiers use the last entry. Null if the list
// is empty.
#pragma once
#include <algorithm>
#include <vector>

template <class T> const T* EntryOfTier(const std::vector<T>& entries, int index) {
    return entries.empty() ? nullptr
                           : &entries[std::size_t(std::clamp(index, 0, int(entries.size()) - 1))];
}
