#include "economy/visuals/InventoryWidget.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "game_run.h"
#include "rewards/effects/RewardGridView.h"

namespace {
struct RewardsTest : GameTest {
    RewardsTest() {
        addCommands = [this](Commands& commands) {
            commands.Add("ReadCounters", "", [this] {
                std::string read;
                auto* const page = NodeTree::Current().Root().FindBelow<RewardGridView>();
                for (auto* const counter : page->Root().FindAllBelow<InventoryWidget>())
                    read += counter->Item() + " " +
                            counter->Owner().FindNode("Amount")->Find<Text>()->Get() + " ";
                EXPECT_EQ(read, counters);
            });
            commands.Add("RestartSoon", "", [&commands] {
                FiberCtrl::Pool().Run(FiberHelper::RunDelayed(
                    1.2f, [&commands] { FiberCtrl::Pool().Run(commands.Run("Restart")); }));
            });
        };
    }
    std::string counters;  // what "ReadCounters" finds
};
}  // namespace

// Nothing is given or paid where a sentence says what is wrong.
TEST_F(RewardsTest, RewardsFlyToTheirCountersAndPaymentsAway) {
    const struct {
        const char *command, *error;
    } refused[] = {
        {"Rewards.Grid Inventory.Coin", "\"Inventory.Coin\" has no amount\n"},
        {"Rewards.Grid Inventory.star 2 Inventory.Foo 1", "There is no item \"Inventory.Foo\"\n"},
        {"Rewards.Grid Inventory.star 2 Inventory.Coin 0",
         "0 of \"Inventory.Coin\" can't be given\n"},
        {"Rewards.Spend Coin 5", "The player has only 0 of \"Coin\"\n"},
        {"Rewards.Spend Foo 5", "There is no item \"Foo\"\n"},
        {"Rewards.Spend Life -1", "-1 of \"Life\" can't be paid\n"},
    };
    for (const auto& [command, error] : refused) {
        options.commands = {command};
        testing::internal::CaptureStderr();
        Play(1);
        EXPECT_EQ(testing::internal::GetCapturedStderr(), error);
    }
    options.commands = {
        "Rewards.Grid Inventory.Coin 13 Inventory.star 2 Inventory.Coin 7 "
        "LivesManager.UnlimitedLives 60",
        "Rewards.Spend Coin 6", "ReadCounters", "View.Close", "Items.Print"};
    counters = "Life 5 Coin 14 star 2 ";
    testing::internal::CaptureStdout();
    Play();
    const std::string items = testing::internal::GetCapturedStdout();
    for (const char* line : {"Inventory.Coin 14\n", "Inventory.star 2\n"})
        EXPECT_NE(items.find(line), std::string::npos) << line << "isn't in\n" << items;
}

TEST_F(RewardsTest, ARestartEndsWhatFlies) {
    options.commands = {"RestartSoon", "Rewards.Grid Inventory.Coin 50 Inventory.BoosterBomb 3",
                        "View.Stack", "Rewards.Spend Coin 20", "ReadCounters"};
    counters = "Life 5 Coin 30 star 0 ";
    testing::internal::CaptureStdout();
    Play();
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "MainView\n");
}
