// The sort in which magics order colours and targets. Equal entries keep their order, but not
// always among exactly three. Replays hang on it.
#pragma once
#include "board/model/StableSort.h"

#include <utility>

// The comparison is above 0 when its first entry belongs behind the second.
template <class List, class Compare> void ListSort(List& list, Compare compare) {
    if (list.size() != 3) {
        StableSort(list, [&](const auto& a, const auto& b) { return compare(a, b) < 0; });
        return;
    }
    for (const auto& [a, b] : {std::pair{0u, 1u}, {0u, 2u}, {1u, 2u}})
        if (compare(list[a], list[b]) > 0) std::swap(list[a], list[b]);
}
