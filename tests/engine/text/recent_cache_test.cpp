#include "engine/text/recent_cache.h"

#include <gtest/gtest.h>

TEST(RecentCache, DropsHeavyEntriesSooner) {
    for (const std::size_t weight : {1, 10}) {
        RecentCache<int, int> cache(10);
        int made = 0;
        for (const int key : {1, 2, 3, 1})
            cache.Get(key, [&] { return std::make_shared<int>(++made); }, weight);
        EXPECT_EQ(made, weight == 1 ? 3 : 4);
    }
}
