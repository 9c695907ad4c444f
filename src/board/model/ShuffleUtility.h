// The shuffle of the board's rules.
#pragma once
#include "foundation/random/random.h"

#include <utility>

struct ShuffleUtility {
    // Each place is swapped with one drawn from the whole list. Some orders come more often by
    // that, but levels are replayed by the number of draws and what each of them does.
    template <class List> static List& Shuffle(List& list, IRandom& random) {
        const int count = int(list.size());
        for (int i = 0; i < count; ++i)
            std::swap(list[std::size_t(i)], list[std::size_t(random.Range(0, count))]);
        return list;
    }
};
