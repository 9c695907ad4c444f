/*
 * Replaces lists of very different sizes in random order and checks that none has been overwritten
 * by another.
 */
#include "foundation/memory/recycled.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <random>

TEST(RecycledMemory, IsNeverSharedByTwoOwners) {
    std::mt19937 random(1);
    RecycledList<unsigned> lists[200];
    for (unsigned turn = 0; turn < 20'000; ++turn) {
        RecycledList<unsigned>& list = lists[random() % std::size(lists)];
        // A list is filled with the turn that made it, so a differing element would come from
        // another owner of the same memory.
        EXPECT_EQ(std::ranges::count(list, list.empty() ? 0 : list.front()), std::ssize(list));
        const unsigned sizes[] = {3, 40, 300, 5'000, 50'000};
        // In 99 of 100 turns the limit is one of the three small sizes, otherwise one of the two
        // large ones.
        const unsigned size = random() % sizes[random() % 100 ? random() % 3 : 3 + random() % 2];
        list = RecycledList<unsigned>(size, turn);
    }
}
