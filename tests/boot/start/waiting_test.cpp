#include "game_run.h"

namespace {
struct WaitingTest : GameTest {
    static bool Ends(const std::string& told, const std::string& end) { return told.ends_with(end); }
};
}  // namespace

// What follows a press is seen by the next command, without a "Wait" between both.
TEST_F(WaitingTest, CommandsComeWhenThePlayerIsTheNextToDoSomething) {
    const struct {
        std::vector<std::string> commands;
        const char* end;
    } cases[] = {
        {{"Level 20", "Items.Give Inventory.coin 5000", "Levels.Play",
          "Input.Press BoosterClearSingle", "Input.Press Refill", "Levels.Attempt"},
         "board on"},
    };
    for (const auto& one : cases) {
        const std::string told = Tell(one.commands);
        EXPECT_NE(told.find(one.end), told.npos) << told;
    }
}

TEST_F(WaitingTest, OneSentenceTellsWhatCantBeDoneNow) {
    const std::pair<std::vector<std::string>, const char*> refused[] = {
        {{"Levels.Play", "Episodes.Switch Brenwyn"}, "Only the main screen leads there"},
        {{"Levels.Play", "Tasks.Play"}, "Tasks begin on the main screen"},
        {{"Level 20", "Levels.Play", "Input.Press Pause", "Board.Tick 5"}, "The board stands still"},
        {{"Shop.Open", "Input.Press TaskButton"}, "takes no touches now"},
        {{"Assets.Types look"}, "look"},
    };
    for (const auto& [commands, words] : refused) {
        const std::string told = Tell(commands, 1);
        EXPECT_NE(told.find(words), told.npos) << told;
    }
}
