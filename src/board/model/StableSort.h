// A stable sort for the short lists of a board. std::ranges::stable_sort would allocate memory each
// time.
#pragma once
#include <algorithm>

template <class List, class Before> void StableSort(List& list, Before before) {
    for (auto next = list.begin(); next != list.end(); ++next)
        std::rotate(std::upper_bound(list.begin(), next, *next, before), next, std::next(next));
}
