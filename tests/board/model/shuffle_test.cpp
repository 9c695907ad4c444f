#include "board/model/ShuffleUtility.h"

#include <gtest/gtest.h>
#include <string>

// Replays depend on every random number.
TEST(ShuffleUtility, DrawsFromTheWholeListForEachPlace) {
    struct Last final : IRandom {
        std::string draws;
        float GetNextFloat() override { return 0; }
        float RangeFloat(float, float) override { return 0; }
        int Range(int from, int below) override {
            draws += std::to_string(from) + "-" + std::to_string(below) + " ";
            return below - 1;
        }
    } last;
    std::string list = "abc", one = "a", none;
    EXPECT_EQ(ShuffleUtility::Shuffle(list, last), "cab");
    ShuffleUtility::Shuffle(one, last);
    ShuffleUtility::Shuffle(none, last);
    EXPECT_EQ(last.draws, "0-3 0-3 0-3 0-1 ");
}
