/*
 * Pins down the numbers that the random sources give for known seeds, and how far each call moves
 * a source on. The sources are mostly used through IRandom, and their results depend on the calls
 * made before, so a call that used up more or fewer numbers would shift all that follow.
 */
#include "foundation/random/random.h"

#include "foundation/random/noise.h"

#include <climits>
#include <gtest/gtest.h>
#include <vector>

namespace {
// Moves the caller's source on by count numbers; the upper limit is excluded.
std::vector<int> Draw(IRandom& random, int count, int from, int to) {
    std::vector<int> drawn;
    while (count-- > 0) drawn.push_back(random.Range(from, to));
    return drawn;
}
}  // namespace

// Recorded levels can only be replayed as long as these numbers don't change.
TEST(SeededRandom, KeepsItsSequences) {
    // The sign of a seed doesn't matter: 42 and -42 agree, and INT_MIN, whose size doesn't fit an
    // int, agrees with INT_MAX. Seeds 0 and INT_MAX differ by 6 in the second whole number, which
    // the digits don't show.
    const struct {
        int seed;
        std::vector<int> digits, whole;
    } cases[] = {
        {0, {7, 8, 7, 5, 2, 5, 9, 4}, {-1559595548, 1649316165, 442452828}},
        {1, {2, 1, 4, 7, 6, 4, 3, 9}, {-534011720, -1002897800, 1412011071}},
        {42, {6, 1, 1, 5, 1, 2, 7, 5}, {1434747709, -269548476, -361709744}},
        {-42, {6, 1, 1, 5, 1, 2, 7, 5}, {1434747709, -269548476, -361709744}},
        {INT_MAX, {7, 8, 7, 5, 2, 5, 9, 4}, {-1559595548, 1649316171, 442452828}},
        {INT_MIN, {7, 8, 7, 5, 2, 5, 9, 4}, {-1559595548, 1649316171, 442452828}},
    };
    for (const auto& [seed, digits, whole] : cases) {
        SeededRandom random(seed);
        EXPECT_EQ(Draw(random, 8, 0, 10), digits) << seed;
        // Goes back to the start, so the whole numbers are also counted from the first one.
        random.Seed(seed);
        EXPECT_EQ(Draw(random, 3, INT_MIN, INT_MAX), whole) << seed;
    }
    SeededRandom random(1);
    // Range(0, 1) can only give 0 but still uses up a number, so 199 calls lead to the 200th.
    Draw(random, 199, 0, 1);
    EXPECT_EQ(random.Range(0, INT_MAX), 551002277) << "the 200th number";
}

TEST(SeededRandom, EmptyRangesAlsoUseUpANumber) {
    // Returns the number that follows a call. Equal results mean that the calls used up equally
    // much.
    const auto nextAfter = [](auto call) {
        SeededRandom random(5);
        call(random);
        return random.Range(0, INT_MAX);
    };
    const int expected = nextAfter([](IRandom& r) { r.GetNextFloat(); });
    EXPECT_EQ(expected, nextAfter([](IRandom& r) { EXPECT_EQ(r.Range(3, 3), 3); }));
    EXPECT_EQ(expected, nextAfter([](IRandom& r) { EXPECT_EQ(r.RangeFloat(5, 5), 5); }));
    // Reversed limits give the first one for floats, whereas Range throws for them.
    EXPECT_EQ(expected, nextAfter([](IRandom& r) { EXPECT_EQ(r.RangeFloat(5, 2), 5); }));
    EXPECT_THROW(SeededRandom(5).Range(4, 3), std::invalid_argument);
}

TEST(NoiseRNG, HashesItsPositions) {
    NoiseRNG random;
    for (const std::uint32_t value : {39386595u, 211550770u, 1098393506u})
        EXPECT_EQ(random.GetNextValue(), value);
    EXPECT_EQ(NoiseRNGMath::Value(1, 12345), 1029264252);
    EXPECT_EQ(NoiseRNGMath::Value(3, 12345), 3777159991);
    // The seed is taken as unsigned, so -1 becomes 4294967295, and the first position is 1.
    EXPECT_EQ(NoiseRNG(-1).GetNextValue(), NoiseRNGMath::Value(1, 4294967295));
}

TEST(NoiseRNG, GoesOnByOnePositionWithEachCall) {
    NoiseRNG random;
    EXPECT_EQ(Draw(random, 3, 0, 10), (std::vector{0, 0, 2}));
    // Empty and reversed ranges move on as well: after three draws and these two calls, the next
    // value is that of position 6 with the default seed 0.
    EXPECT_EQ(random.Range(5, 5), 5);
    EXPECT_EQ(random.RangeFloat(2, 1), 2);
    EXPECT_EQ(random.GetNextValue(), NoiseRNGMath::Value(6, 0));
    EXPECT_EQ(NoiseRNGMath::GetIntInRangeFromUint(0, INT_MIN, INT_MAX), INT_MIN);
    // Even the largest input stays below the excluded upper limit, over a span that doesn't fit an
    // int.
    EXPECT_EQ(NoiseRNGMath::GetIntInRangeFromUint(UINT_MAX, INT_MIN, INT_MAX), INT_MAX - 1);
}

TEST(VellumRandom, IsOneSourceForAllAndCanBeSeeded) {
    VellumRandom::SeedAll(42);
    VellumRandom one, other;
    // Two objects continue one sequence: 6 and 1 are the first digits of SeededRandom for seed 42.
    EXPECT_EQ(one.Range(0, 10), 6);
    EXPECT_EQ(other.Range(0, 10), 1);
    // Reversed limits give the lower one here instead of an exception.
    EXPECT_EQ(one.Range(0, -1), 0);
    EXPECT_THROW(VellumRandomFactory().MakeRandom(1), std::invalid_argument);
}
