#include "foundation/captured_output.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "game_run.h"

namespace {
struct RewardsTest : GameTest {
    RewardsTest() {
        addCommands = [](Commands& commands) {
            commands.Add("RestartSoon", "", [&commands] {
                FiberCtrl::Pool().Run(FiberHelper::RunDelayed(
                    1.2f, [&commands] { FiberCtrl::Pool().Run(commands.Run("Restart")); }));
            });
        };
    }

    // What the counters of the sample page show at the end.
    std::string Counters(std::vector<std::string> commands) {
        options.commands = std::move(commands);
        options.commands.emplace_back("View.Texts");
        CapturedOutput output(stdout);
        Play();
        std::string seen;
        const std::string texts = output.Take();
        for (const char* item : {"Life", "Coin", "star"}) {
            const std::string start = std::string("Counters/") + item + "/Amount: ";
            const auto place = texts.find(start) + start.size();
            seen += item + (" " + texts.substr(place, texts.find('\n', place) - place)) + " ";
        }
        return seen;
    }
};
}  // namespace

// If a command fails with a message, nothing is given or paid.
TEST_F(RewardsTest, RewardsFlyToTheirCountersAndPaymentsAway) {
    const struct {
        const char *command, *error;
    } refused[] = {
        {"Rewards.Grid Inventory.Coin", "\"Inventory.Coin\" has no amount\n"},
        {"Rewards.Grid Inventory.star 2 Inventory.Foo 1",
         "\"Inventory.Foo\" can't be given: it isn't in InventoryItemsDefinition.json\n"},
        {"Rewards.Grid Inventory.star 2 Inventory.Coin 0",
         "The amount of \"Inventory.Coin\" must be at least 1, not 0\n"},
        {"Rewards.Spend Coin 5", "The player has only 0 of \"Coin\"\n"},
        {"Rewards.Spend Foo 5", "There is no item \"Foo\"\n"},
        {"Rewards.Spend Life -1", "The amount of \"Life\" must be at least 1, not -1\n"},
    };
    std::vector<std::string> commands;
    std::string errors;
    for (const auto& [command, error] : refused) {
        commands.emplace_back(command);
        errors += error;
    }
    EXPECT_EQ(Refusals(commands), errors);
    EXPECT_EQ(Counters({"Rewards.Grid Inventory.Coin 13 Inventory.star 2 Inventory.Coin 7 "
                        "LivesManager.UnlimitedLives 60",
                        "Rewards.Spend Coin 6"}),
              "Life 5 Coin 14 star 2 ");
}

TEST_F(RewardsTest, RestartEndsFlyingRewards) {
    options.commands = {"RestartSoon", "Rewards.Grid Inventory.Coin 50 Inventory.BoosterBomb 3",
                        "View.Stack"};
    CapturedOutput output(stdout);
    Play();
    EXPECT_EQ(output.Take(), "MainView\n");
    EXPECT_EQ(Counters({"Rewards.Spend Coin 20"}), "Life 5 Coin 30 star 0 ");
}
