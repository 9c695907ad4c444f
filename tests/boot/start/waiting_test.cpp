#include "game_run.h"

struct WaitingTest : GameTest {};

// The next command sees what follows a press, without a "Wait" between them.
TEST_F(WaitingTest, NextCommandWaitsUntilThePlayerCanAct) {
    const std::string alive =
        RunCommands({"Inventory.Deplete Life", "Items.Give Inventory.Coin 900", "Levels.Play",
                     "Input.Press Refill", "Levels.Attempt"});
    EXPECT_NE(alive.find("board on\n"), alive.npos) << alive;

    const std::string refilled =
        RunCommands({"Level 24", "Items.Give Inventory.Coin 5000", "Levels.Play",
                     "Input.Press BoosterClearSingle", "Input.Press Refill", "Levels.Attempt"});
    EXPECT_NE(refilled.find("board on\n"), refilled.npos) << refilled;

    const std::string dressed = RunCommands(
        {"Tasks.Jump opening", "Items.Give Inventory.Coin 5000", "Episodes.Flow Wardrobe",
         "Customization.Pick wrenna-gala", "Input.Press Accept", "Input.Press Buy", "View.Stack"});
    EXPECT_EQ(dressed, "MainView\n");

    EXPECT_EQ(RunCommands({"Level 20", "Placement.Run AskForNotificationsPopup", "View.Stack",
                           "Input.Key Escape", "View.Stack"}),
              "Level 20 is next\nAskForNotificationsView\nMainView\nMainView\n");
}

TEST_F(WaitingTest, RefusedCommandsSayWhy) {
    const std::pair<std::vector<std::string>, const char*> refused[] = {
        {{"Levels.Play", "Episodes.Switch Brenwyn"}, "This only works from the main screen"},
        {{"Levels.Play", "Tasks.Play"}, "Tasks begin on the main screen"},
        {{"Level 20", "Input.Press Play", "Board.Tick 5"}, "The board isn't ticking"},
        {{"Reflection.ExecuteMethod null CameraFade FadeOut", "Input.Press Play"},
         "takes no touches now"},
        {{"Assets.Types look"}, "look"},
    };
    for (const auto& [commands, words] : refused) {
        const std::string told = RunCommands(commands, 1);
        EXPECT_NE(told.find(words), told.npos) << told;
    }
}
