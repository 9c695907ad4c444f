/*
 * Checks that RandomHelper gives the same names, texts and numbers for the same seed and keeps to
 * their limits.
 */
#include "foundation/random/random_helper.h"

#include <fstream>
#include <gtest/gtest.h>
#include <iterator>
#include <set>

TEST(RandomHelper, PicksNamesBySeed) {
    std::ifstream file(SOURCE_FOLDER "/content/names.txt");
    RandomHelper::NamePool(std::string(std::istreambuf_iterator<char>(file), {}));
    std::set<std::string> names;
    // Several seeds may share a name, so fewer than 199 different ones are enough.
    for (int seed = 0; seed < 199; ++seed) names.insert(RandomHelper::RandomName(seed));
    EXPECT_GT(names.size(), 150u);
    EXPECT_FALSE(names.contains(""));
    EXPECT_EQ(RandomHelper::RandomName(199), RandomHelper::RandomName(0)) << "there are 199";
    // A negative seed counts by its size: 200 is one more than the 199 names, which leads to seed
    // 1.
    EXPECT_EQ(RandomHelper::RandomName(-200), RandomHelper::RandomName(1));
    EXPECT_TRUE(names.contains(RandomHelper::RandomName(-1)));
}

TEST(RandomHelper, RepeatsItselfFromASeed) {
    const auto draw = [] {
        // Without this, the second draw would go on where the first one stopped.
        RandomHelper::MainSeed(3);
        return RandomHelper::RandomString(5, 10) + RandomHelper::RandomString(0, 1, "");
    };
    EXPECT_EQ(draw(), draw());
    EXPECT_GE(draw().size(), 5u);
    // The upper limit is excluded, so 4 is the one number possible.
    EXPECT_EQ(RandomHelper::RandomIntegerList(3, 4, 5), (std::vector{4, 4, 4}));
    EXPECT_EQ(RandomHelper::RandomPortrait(0), "") << "there are none";
}
