// Magics sort colours and targets with this. Equal entries keep their order, but not always in
// lists of exactly three. Replays rely on that.
#pragma once
#include "board/model/StableSort.h"

#include <utility>

// compare returns more than 0 if its first argument belongs after the second.
template <class List, class Compare> void ListSort(List& list, Compare compare) {
    if (list.size() != 3) {
        StableSort(list, [&](const auto& a, const auto& b) { return compare(a, b) < 0; });
        return;
    }
    for (const auto& [a, b] : {std::pair{0u, 1u}, {0u, 2u}, {1u, 2u}})
        if (compare(list[a], list[b]) > 0) std::swap(list[a], list[b]);
}
