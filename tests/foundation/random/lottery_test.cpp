/*
 * Draws from lotteries with a prepared random source and checks which item comes out. The fixed
 * source makes a single pick predictable and counts how often it's asked, while the seeded one
 * shows that a whole sequence of picks repeats.
 */
#include "foundation/random/lottery.h"

#include "foundation/random/noise.h"

#include <gtest/gtest.h>
#include <string>

namespace {
// GetNextFloat always returns the same number.
struct FixedRandom : IRandom {
    explicit FixedRandom(float number) : number(number) {}
    float GetNextFloat() override {
        ++draws;
        return number;
    }
    int Range(int minValue, int) override { return minValue; }
    float RangeFloat(float minValue, float) override { return minValue; }

    float number;
    int draws = 0;
};

using Weights = std::vector<std::pair<std::string, float>>;
}  // namespace

TEST(Lottery, PicksByWeight) {
    // The number times the full weight is the position to reach. With weights 1 and 3, 0.25 gives
    // 1, which still belongs to A, and 0.26 gives 1.04, which falls to B. An item of weight 0 wins
    // if it's first and the number is 0, but B is passed over when 0.67 * 3 = 2.01 leads to C.
    const struct {
        Weights tickets;
        float number;
        const char* expected;
    } cases[] = {
        {{{"A", 1}, {"B", 3}}, 0.25f, "A"},       {{{"A", 1}, {"B", 3}}, 0.26f, "B"},
        {{{"A", 0}, {"B", 2}}, 0, "A"},           {{{"A", 2}, {"B", 0}, {"C", 1}}, 0.67f, "C"},
        {{{"A", 1}, {"B", 1}, {"C", 1}}, 1, "C"}, {{}, 0.5f, ""},
    };
    for (const auto& [tickets, number, expected] : cases) {
        FixedRandom random(number);
        SeededLottery<std::string> lottery(random);
        for (const auto& [item, weight] : tickets) lottery.Add(weight, item);
        EXPECT_EQ(lottery.PickRandomItem(true), expected);
        // The empty lottery also uses up one number, though it has just an empty text to give.
        EXPECT_EQ(random.draws, 1);
        // A pick with true takes the item out; the maximum keeps the empty case from expecting -1.
        EXPECT_EQ(lottery.Count(), std::max(int(tickets.size()) - 1, 0));
        EXPECT_FALSE(lottery.Contains(expected));
    }
}

TEST(Lottery, LetsAModifierChangeTheWeights) {
    FixedRandom random(0.01f);
    // Items from a plain list weigh 1 each, so with A lowered to 0 the full weight below is 1.
    SeededLottery<std::string> lottery(random, std::vector<std::string>{"A", "B"});
    lottery.ChanceModifier = [](const std::string& item, float weight) {
        return item == "A" ? 0 : weight;
    };
    EXPECT_EQ(lottery.GetFullWeight(), 1);
    EXPECT_EQ(lottery.PickRandomItem(false), "B");
    EXPECT_EQ(SeededLottery<std::string>(random, lottery).PickRandomItem(false), "A")
        << "the modifier isn't copied";
}

TEST(Lottery, FollowsItsSeed) {
    const auto draw = [] {
        // Each call starts a new source from the same seed. Picks remove their item, so the loop
        // ends after nine.
        NoiseRNG random(7);
        SeededLottery<int> lottery(random, std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9});
        std::vector<int> drawn;
        while (lottery.Count()) drawn.push_back(lottery.PickRandomItem(true));
        return drawn;
    };
    EXPECT_EQ(draw(), draw());
}
