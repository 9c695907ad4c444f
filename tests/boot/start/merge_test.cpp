// What the player has done on another device arrives while the main screen is open.
#include "game_run.h"

TEST_F(GameTest, ShowsWhatAnotherDeviceHasDone) {
    const std::string other = RunCommands(
        {"Levels.Visit won", "Tasks.Jump curtains", "Inventory.Give star 1000",
         "CustomizationItems.UnlockWithTag Sewing 100", "UserSettings.SettingsToString"});
    const std::size_t start = other.find("{\"privateSettings\"");
    ASSERT_NE(start, other.npos) << other;
    const std::string document = other.substr(start, other.find('\n', start) - start);

    const std::vector<std::string> look = {"View.Texts", "Tasks.Print", "Levels.Next",
                                           "Props.Print", "Customization.Print"};
    const auto told = [&](std::vector<std::string> commands) {
        commands.insert(commands.end(), look.begin(), look.end());
        const std::string all = RunCommands(std::move(commands));
        const std::size_t screen = all.find("MainView/");
        return screen == all.npos ? all : all.substr(screen);
    };
    options.dataFolder = folder / "second";
    const std::string merged = told({"UserSettings.MergeFromString " + document, "Look"});
    EXPECT_NE(merged.find("Level 2"), merged.npos) << merged;
    EXPECT_NE(merged.find("prop table"), merged.npos) << merged;
    EXPECT_EQ(merged, told({"Look"})) << "the next start must show the same";
}
