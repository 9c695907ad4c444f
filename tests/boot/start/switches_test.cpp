#include "game_run.h"

// The player's switches, from the settings screen to the next start.
using SwitchesTest = GameTest;

// Hints and vibration are switched off in different runs, because saving one also saves the other.
TEST_F(SwitchesTest, KeepTheirStatesAfterARestart) {
    const std::string set = "Settings.Set ";
    EXPECT_EQ(RunCommands({"Input.Press Settings", "Input.Press Music", "Input.Press Hints",
                           "Input.Press Close", "Settings.Print"}),
              "music off\nsound on\nhaptic on\nhints off\nnotifications off\n");
    EXPECT_EQ(RunCommands({"Sound.Silence on", "Wait 1", "Sound.Silence off", "Settings.Print",
                           set + "haptic off"}),
              "music off\nsound on\nhaptic on\nhints off\nnotifications off\n");
    EXPECT_EQ(RunCommands({"Settings.Print", set + "lamp on"}, 1),
              "music off\nsound on\nhaptic off\nhints off\nnotifications off\n"
              "There is no switch \"lamp\"\n");
}

TEST_F(SwitchesTest, VibrationIsFeltWhenItIsSwitchedOn) {
    const std::vector<std::string> commands{"Sound.Log on", "Settings.Set haptic off",
                                            "Settings.Set haptic on"};
    EXPECT_EQ(RunCommands(commands).find("vibration"), std::string::npos)
        << "desktops can't vibrate";
    options.facts = {{"canVibrate", "true"}};
    EXPECT_NE(RunCommands(commands).find(" vibration Medium\n"), std::string::npos);
    EXPECT_NE(RunCommands({"Sound.Log on", "View.Show Gallery/Helpers", "Input.Press Drum"})
                  .find(" vibration Heavy\n"),
              std::string::npos);
}
