#include "engine/canvas/text.h"
#include "engine/input/input.h"
#include "foundation/captured_output.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "game_run.h"

#include <algorithm>

namespace {
// Presents as players get them. A frame takes a twentieth of a second.
struct PresentsTest : GameTest {
    PresentsTest() {
        addCommands = [this](Commands& commands) {
            commands.Add("Drum", "Touches the middle of the screen ten times a second",
                         {{"seconds"}}, [](float seconds) { return Drum(int(seconds * 10)); });
            commands.Add("Watch", "Writes down what the counters of coins show from now on",
                         [this] { FiberCtrl::Pool().Run(Watch(&shown)); });
            commands.Add("Count", "Counts nodes and fibers", [this] {
                counted.push_back(Count(NodeTree::Current().Root()));
                fibers.push_back(StartedFibers());
            });
            commands.Add("Tips", "Where open bubbles have their tips", [] {
                for (const char* tip : {"TipAbove", "TipBelow"})
                    for (const Node* const node : NodeTree::Current().Root().FindNodes(tip))
                        if (node->Active()) PrintLine(tip);
            });
        };
    }

    static Routine Drum(int touches) {
        input.MovePointer({270, 480});
        for (; touches > 0; --touches) {
            input.PressButton(PointerButton::Left);
            co_yield NextStep;
            input.PressButton(PointerButton::Left, false);
            co_yield NextStep;
        }
    }

    static Routine Watch(std::map<std::string, std::vector<int>>* shown) {
        for (;;) {
            for (const char* counter : {"Counters/Coins/Amount", "Counters/Coin/Amount"})
                for (Node* const node : NodeTree::Current().Root().FindNodes(counter))
                    if (node->Active())
                        (*shown)[counter].push_back(std::stoi(node->Find<Text>()->Get()));
            co_yield NextStep;
        }
    }

    static Routine Measure(std::vector<float>* sizes) {
        for (;;) {
            float size = 0;
            for (const Node* const icon : NodeTree::Current().Root().FindNodes("RewardIcon/Icon"))
                if (icon->Active()) size += icon->WorldScale().x;
            if (size > 0 || !sizes->empty()) sizes->push_back(size);
            co_yield NextStep;
        }
    }

    static int Count(const Node& node) {
        int count = 1;
        for (const Node* const child : node.Children()) count += Count(*child);
        return count;
    }

    std::string RunCommands(std::vector<std::string> commands) {
        options.commands = std::move(commands);
        CapturedOutput output(stdout);
        Play();
        std::string told = output.Take();
        std::ranges::replace(told, '\n', ' ');
        return told;
    }

    std::map<std::string, std::vector<int>> shown;
    std::vector<int> counted;
    std::vector<std::string> fibers;
};
}  // namespace

TEST_F(PresentsTest, EachFlowReportsItsSteps) {
    const std::string touch = "Input.Press TapArea";
    const struct {
        std::vector<std::string> commands;
        const char* told;
    } cases[] = {
        {{"GiveReward Inventory.Coin 5", touch, touch, "View.Stack"}, "MainView "},
        {{"Rewards.Give Tap Pink Inventory.Coin 5 Inventory.star 1", "View.Stack"},
         "started RewardView MainView "},
        {{"Rewards.Give Tap Blue Inventory.Coin 5 Inventory.star 1", touch, "Wait 1", "View.Stack",
          touch, "Wait 3", "View.Stack"},
         "started shown RewardView MainView animate ended MainView "},
        {{"Rewards.Give Claim Blue Inventory.Coin 5", "Wait 1", touch, "Wait 3", "View.Stack"},
         "started shown animate ended MainView "},
        {{"Rewards.Give Auto Orange Inventory.Coin 5", "Wait 3", "View.Stack"},
         "started shown animate ended MainView "},
        {{"Rewards.Give Float Yellow Inventory.Coin 5", "View.Stack"}, "started ended MainView "},
        {{"Rewards.Give Tap Pink Inventory.Coin 5", "Wait 1", "View.Close", "Wait 1", "View.Stack"},
         "started ended MainView "},
    };
    std::vector<std::vector<std::string>> commands;
    for (const auto& c : cases) commands.push_back(c.commands);
    std::vector<std::string> told = RunCases(commands);
    for (std::size_t i = 0; i < told.size(); ++i) {
        std::ranges::replace(told[i], '\n', ' ');
        EXPECT_EQ(told[i], cases[i].told) << commands[i][0];
    }
    EXPECT_NE(RunCommands({"View.Texts Counters"}).find("Coins/Amount: 35 "), std::string::npos);
}

TEST_F(PresentsTest, RefusedCommandsSayWhy) {
    const struct {
        const char *command, *error;
    } refused[] = {
        {"GiveReward Inventory.Coin 0",
         "The amount of \"Inventory.Coin\" must be at least 1, not 0\n"},
        {"GiveReward Inventory.Foo 3",
         "\"Inventory.Foo\" wasn't taken: it isn't in InventoryItemsDefinition.json\n"},
        {"Rewards.Give Tap Pink Inventory.star 1 Inventory.Foo 3",
         "\"Inventory.Foo\" can't be given: it isn't in InventoryItemsDefinition.json\n"},
        {"Rewards.Give Tap Green Inventory.star 1",
         "Rewards.Give: \"style\" can't be \"Green\": one of Blue, Mystery, Orange, Pink, Yellow "
         "expected\n"},
    };
    std::vector<std::string> commands;
    std::string errors;
    for (const auto& [command, error] : refused) {
        commands.emplace_back(command);
        errors += error;
    }
    EXPECT_EQ(Refusals(commands), errors);
    EXPECT_NE(RunCommands({"View.Texts Counters"}).find("Stars/Amount: 0 "), std::string::npos);
}

// Counters must not change too early or count down, even if a present has the same item twice.
TEST_F(PresentsTest, NoCounterRunsAheadOrBackwards) {
    RunCommands({"Inventory.Give Coin 7", "Watch",
                 "Rewards.Give Tap Pink Inventory.Coin 50 Inventory.star 1 Inventory.Coin 30",
                 "Drum 5", "Wait 1"});
    ASSERT_EQ(shown.size(), 2u);
    for (const auto& [counter, amounts] : shown) {
        EXPECT_TRUE(std::ranges::is_sorted(amounts)) << counter;
        EXPECT_EQ(amounts.front(), 7) << counter;
        EXPECT_EQ(amounts.back(), 87) << counter;
    }
    const std::vector<int>& behind = shown["Counters/Coins/Amount"];
    EXPECT_EQ(std::ranges::count(behind, 7) + std::ranges::count(behind, 87),
              std::ptrdiff_t(behind.size()));
}

// If a counter showed less, it would drop for a moment when the present's view closes.
TEST_F(PresentsTest, CountersShowTheFinalAmountAsThePresentFlies) {
    constexpr auto coinsTwice =
        R"(Configuration.Set TaskRewards {"allowProgressBasedRewards": true, "rewards": [)"
        R"({"episodeId": "Wrenna", "progressRewards": [{"progressPercentage": 64, )"
        R"("rewardPackage": {"_type_": "PresentsRewardPackage", "Reward": {"items": [)"
        R"({"id": "Inventory.Coin", "amount": 380}, {"id": "Inventory.Coin", "amount": 20})"
        R"(]}}}]}]})";
    const std::string told =
        RunCommands({coinsTwice, "Tasks.Jump sign", "Wait 3", "Input.Press TaskButton", "Wait 8",
                     "Input.Press TapArea", "Wait 4", "View.Texts", "Input.Press TapArea", "Wait 1",
                     "View.Stack", "View.Texts", "Wait 3", "View.Texts Coins"});
    const std::size_t held = told.find("MainView/Safe/Counters/Coins/Amount: 0 "),
                      flies = told.find("RewardView TaskRewardsView", held);
    EXPECT_NE(held, told.npos) << told;
    EXPECT_NE(flies, told.npos) << told;
    EXPECT_NE(told.find("MainView/Safe/Counters/Coins/Amount: 400 ", flies), told.npos) << told;
    EXPECT_TRUE(told.ends_with("MainView/Safe/Counters/Coins/Amount: 400 ")) << told;
}

TEST_F(PresentsTest, PurchasesDuringAFlightCountAfterLanding) {
    RunCommands({"Watch", "Rewards.Give Auto Pink Inventory.Coin 50", "Wait 0.8",
                 "Items.Give Inventory.Coin 100", "Wait 3", "Items.Give Inventory.Coin 1",
                 "Wait 0.1"});
    ASSERT_EQ(shown.size(), 2u);
    for (const auto& [counter, amounts] : shown) {
        EXPECT_TRUE(std::ranges::is_sorted(amounts)) << counter;
        EXPECT_EQ(amounts.front(), 0) << counter;
    }
    EXPECT_EQ(shown["Counters/Coins/Amount"].back(), 151);
}

// A part of the item is visible in every frame until it flies.
TEST_F(PresentsTest, ASingleItemGrowsAndShrinksAndIsNeverGone) {
    std::vector<float> sizes;
    addCommands = [&sizes](Commands& commands) {
        commands.Add("Measure", "Writes down the sizes of what is unpacked from now on",
                     [&sizes] { FiberCtrl::Pool().Run(Measure(&sizes)); });
    };
    RunCommands({"Measure", "GiveReward Inventory.BoosterBomb 3", "Wait 1", "Input.Press TapArea",
                 "Wait 0.5"});
    ASSERT_GT(sizes.size(), 25u);
    const float whole = sizes[12];
    EXPECT_LT(sizes.front(), whole / 2);
    EXPECT_GT(*std::max_element(sizes.begin() + 12, sizes.end()), whole * 1.05f);
    EXPECT_GT(std::ranges::min(sizes), 0);
    EXPECT_LT(sizes.back(), whole * 0.8f);
}

TEST_F(PresentsTest, RestartEndsFlyingPresents) {
    EXPECT_EQ(RunCommands({"Rewards.Give Auto Pink Inventory.Coin 50", "Wait 0.7", "Restart",
                           "Wait 1", "View.Stack"}),
              "started shown animate ended MainView ");
    EXPECT_NE(RunCommands({"View.Texts Counters"}).find("Coins/Amount: 50 "), std::string::npos);
}

TEST_F(PresentsTest, AHundredPresentsLeaveNothingBehind) {
    std::vector<std::string> commands;
    for (int i = 0; i <= 100; ++i) {
        commands.emplace_back("Rewards.Give Tap Pink Inventory.Coin 1 Inventory.BoosterBomb 1");
        commands.emplace_back("Drum 3");
        if (i % 100 == 0) commands.insert(commands.end(), {"Wait 1", "Count"});
    }
    RunCommands(commands);
    ASSERT_EQ(counted.size(), 2u);
    EXPECT_EQ(counted[0], counted[1]);
    EXPECT_EQ(fibers[0], fibers[1]);
}

// Each package sets where its bubble should appear: above the first one, below the second one.
TEST_F(PresentsTest, ABubbleChangesSidesOnlyWhereItWouldLeaveTheScreen) {
    const std::string page = "View.Show Gallery/Packages";
    const std::vector<std::string> told =
        RunCases({{page, "Input.Press Pink", "Wait 1", "Tips"},
                  {page, "Input.Press Below", "Wait 1", "Tips"},
                  {page, "Input.Press Orange", "Wait 1", "Tips"},
                  {page, "Input.Press Middle/Coins", "Wait 1", "Tips"},
                  {page, "Input.Press Pink", "Wait 1", "Input.Press Orange", "Wait 1", "Tips"}});
    EXPECT_EQ(told[0], "TipAbove\n");
    EXPECT_EQ(told[1], "TipBelow\n");
    EXPECT_EQ(told[2], "TipBelow\n") << "there is room for the bubble";
    EXPECT_EQ(told[3], "") << "a single item needs no bubble";
    EXPECT_EQ(told[4], "TipBelow\n") << "a touch closes all other bubbles";
}
