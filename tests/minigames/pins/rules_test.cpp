#include "minigames/pins/PinOrders.h"

#include <gtest/gtest.h>

using namespace pins;

namespace {
// A shaft over a stove, with a pin across it.
PullThePinsLevel Shaft() {
    PullThePinsLevel level;
    level.walls = {{-1, 6, -1, -4}, {1, 6, 1, -4}};
    level.pins["floor"] = {-1, 0, 2, 0};
    level.coal = {{{-0.5f, 0.6f}}, {{0.5f, 0.6f}}};
    level.stoves = {{{0, -6}}};
    return level;
}

TriedOrder::End EndOf(const PullThePinsLevel& level, const std::vector<std::string>& order) {
    return TryOrder(level, order).end;
}
}  // namespace

TEST(PinsRules, CoalWaitsOnItsPinAndThenFallsIntoTheStove) {
    Structure structure(Shaft());
    int collected = 0, pulled = 0;
    std::vector<Connection> heard;
    for (CollectableObject& coal : structure.CollectableObjects())
        heard.push_back(coal.OnObjectCollected.Connect([&] { ++collected; }));
    Pin& pin = *structure.FindPin("floor");
    heard.push_back(pin.OnPinPulled.Connect([&] { ++pulled; }));
    structure.StepUntilStill();
    EXPECT_EQ(structure.GetState(), GameState::Playing);
    EXPECT_EQ(structure.LeftAmount(CollectableObjectType::Coal), 2);
    pin.PullPin();
    pin.PullPin();
    structure.StepUntilStill();
    EXPECT_EQ(pulled, 1);
    EXPECT_EQ(collected, 2);
    EXPECT_EQ(structure.GetState(), GameState::ObjectsCollected);
}

TEST(PinsRules, StoveOnlyAcceptsItsKindOfCoal) {
    PullThePinsLevel level = Shaft();
    using enum CollectableObjectType;
    const struct {
        bool burning;
        CollectableObjectType takes;
        TriedOrder::End end;
    } cases[] = {{false, None, TriedOrder::Won},       {true, None, TriedOrder::Won},
                 {false, Coal, TriedOrder::Won},       {true, Coal, TriedOrder::Lost},
                 {true, BurningCoal, TriedOrder::Won}, {false, BurningCoal, TriedOrder::Lost}};
    for (const auto& [burning, takes, end] : cases) {
        level.coal[0].burning = burning;  // if so, the other one catches fire
        level.coal[1].at = {0.12f, 0.6f};
        level.stoves[0].takes = takes;
        EXPECT_EQ(EndOf(level, {"floor"}), end) << burning << int(takes);
    }
}

// Coal reaches both stoves at the same moment, but only counts once.
TEST(PinsRules, TheFirstStoveDecides) {
    PullThePinsLevel level = Shaft();
    level.stoves.push_back({{0, -6}, CollectableObjectType::BurningCoal});
    EXPECT_EQ(EndOf(level, {"floor"}), TriedOrder::Won);
    std::swap(level.stoves[0], level.stoves[1]);
    EXPECT_EQ(EndOf(level, {"floor"}), TriedOrder::Lost);
}

TEST(PinsRules, CoalThatMissesTheStoveLosesTheLevel) {
    PullThePinsLevel level = Shaft();
    level.stoves[0].at = {4, -6};
    EXPECT_EQ(EndOf(level, {"floor"}), TriedOrder::Lost);
}

TEST(PinsRules, FireGoesThroughAWholeChainAtOnceAndStopsAtAGap) {
    PullThePinsLevel level = Shaft();
    level.walls = {{-9, 0, 9, 0}};
    level.coal = {{{-3, 0.36f}, true}, {{-2.38f, 0.36f}}, {{-1.74f, 0.36f}}, {{-0.9f, 0.36f}}};
    level.pins = {{"floor", {-9, -3, 9, -3}}};
    Structure structure(level);
    structure.Step();
    EXPECT_EQ(structure.LeftAmount(CollectableObjectType::BurningCoal), 3);
    EXPECT_EQ(structure.LeftAmount(CollectableObjectType::Coal), 1);
}

TEST(PinsRules, AFingerFindsTheNearestPinThatIsStillIn) {
    PullThePinsLevel level = Shaft();
    level.pins["upper"] = {-1, 0.8f, 2, 0.8f};
    level.coal = {{{0, 3}}};
    Structure structure(level);
    EXPECT_EQ(structure.FindPinUnder({0, 0.3f}), structure.FindPin("floor"));
    EXPECT_EQ(structure.FindPinUnder({2.4f, 0.5f}), structure.FindPin("upper"));
    structure.FindPin("upper")->PullPin();
    EXPECT_EQ(structure.FindPinUnder({0, 0.5f}), structure.FindPin("floor"));
    EXPECT_EQ(structure.FindPinUnder({0, 1.2f}), nullptr);
}

TEST(PinsRules, PinOrderStopsWhenTheLevelIsDecided) {
    PullThePinsLevel level = Shaft();
    level.pins["another"] = {3, 0, 4, 0};
    PinOrders orders(level);
    EXPECT_TRUE(orders.TryNext());
    EXPECT_EQ(orders.Last().pulled, (std::vector<std::string>{"another", "floor"}));
    EXPECT_FALSE(orders.TryNext());
    EXPECT_EQ(orders.Last().pulled, (std::vector<std::string>{"floor"}));
    EXPECT_EQ(orders.Last().end, TriedOrder::Won);
}

TEST(PinsLevel, NamesWhatIsWrong) {
    const auto faults = [](auto change) {
        PullThePinsLevel level = Shaft();
        change(level);
        std::string all;
        for (const std::string& fault : level.FindErrors()) all += fault + "\n";
        return all;
    };
    EXPECT_EQ(faults([](auto&) {}), "");
    EXPECT_EQ(faults([](auto& level) { level.stoves.clear(); }), "there is no stove\n");
    EXPECT_EQ(faults([](auto& level) { level.coal[1].at = {0.9f, 2}; }),
              "coal 2 lies inside a wall\n");
    EXPECT_EQ(faults([](auto& level) { level.coal[0].at = {0, 0.1f}; }),
              "coal 1 lies inside the pin \"floor\"\n");
    EXPECT_EQ(faults([](auto& level) { level.lesson = "flour"; }),
              "the lesson points at the pin \"flour\", which doesn't exist\n");
    EXPECT_EQ(faults([](auto& level) {
                  level.walls[0] = {1};
                  level.pins["floor"] = {0, 0, 1e9f, 0};
              }),
              "wall 1: two or more points near the middle expected\n"
              "pin \"floor\": two points near the middle expected\n");
}
