// Shuffles lists for the board's rules.
#pragma once
#include "foundation/random/random.h"

#include <utility>

struct ShuffleUtility {
    // Swaps each entry with a random one from the whole list. That makes some orders more likely,
    // but with any other method, recorded games would play differently.
    template <class List> static List& Shuffle(List& list, IRandom& random) {
        const int count = int(list.size());
        for (int i = 0; i < count; ++i)
            std::swap(list[std::size_t(i)], list[std::size_t(random.Range(0, count))]);
        return list;
    }
};
