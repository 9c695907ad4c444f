#include "engine/host/frame_rate.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/files/file_system.h"
#include "game_run.h"

// The game and the machine it runs on.
struct MachineTest : GameTest {
    MachineTest() {
        addCommands = [this](Commands& commands) {
            commands.Add("Watch", "", [this] { FiberCtrl::Pool().Run(Watch()); });
        };
    }

    // Records each change of frameRate.drawEvery: 2 means that only every second frame is drawn.
    Routine Watch() {
        for (int last = 0;; co_yield NextStep)
            if (last != frameRate.drawEvery) drawn += std::to_string(last = frameRate.drawEvery);
    }
    std::string drawn;
};

TEST_F(MachineTest, DrawsAllFramesDuringAnimations) {
    options.step = 1 / 60.0;
    EXPECT_EQ(RunCommands({"Watch", "Wait 31", "FrameRate.Print"}),
              "target 60\ndivisor 1\nevery 2\nasked none\n");
    EXPECT_EQ(drawn, "12");
    const std::vector<std::pair<const char*, std::vector<std::string>>> cases = {
        {"an opening view", {"View.Show Settings/SettingsView"}},
        {"a level", {"Levels.Play"}},
        {"a flight", {"Rewards.Give Float Pink Inventory.Coin 50"}},
        {"a touch", {"Input.Press Settings"}}};
    for (const auto& [what, deed] : cases) {
        std::vector<std::string> commands{"Watch", "Wait 31"};
        commands.insert(commands.end(), deed.begin(), deed.end());
        drawn.clear();
        RunCommands(commands);
        EXPECT_EQ(drawn, "121") << what;
    }
    drawn.clear();
    RunCommands({"Watch", "Levels.Play", "Wait 31", "Levels.Win"});
    EXPECT_EQ(drawn, "121");
}

TEST_F(MachineTest, ReportsItsDeviceTier) {
    options.facts = {{"model", "sample-low"}};
    EXPECT_EQ(RunCommands({"DeviceTier.Print"}), "tier Low\nby FallbackMapping\nscore 0\n");
    EXPECT_EQ(RunCommands({"DeviceTier.Choose Normal", "DeviceTier.Print"}), "");
    EXPECT_EQ(RunCommands({"DeviceTier.Print", "DeviceTier.Choose Default"}),
              "tier Normal\nby UserMapping\nscore 0\n");
    EXPECT_EQ(RunCommands({"DeviceTier.Print", "Battery.Measure 3 1"}, 1),
              "tier Low\nby FallbackMapping\nscore 0\nThis machine has no battery\n");
}

TEST_F(MachineTest, AnalyticsEventsHideOnlyTheIds) {
    options.log = true;
    options.facts = {{"model", "Galaxy"}, {"deviceId", "my-device"}};
    ASSERT_TRUE(FileSystem::WriteAllBytes(
        options.dataFolder + "/KorvaneAnalytics/production/PersistedEvents/1.rawevents",
        R"({"eventName":"dropped","s_param1":"my-device"},)"));
    const std::string told = RunCommands({"Analytics.Pools", "Analytics.Events"});
    for (const char* const known :
         {" userId=*** ", " sessionId=", " Device=Galaxy ", " DeviceLanguageCode=en ",
          " AdTrackingEnabled=false ", "  dropped\n"})
        EXPECT_TRUE(told.contains(known)) << known << told;
    for (const char* const unknown : {"my-device", " LastSessionId="})
        EXPECT_FALSE(told.contains(unknown)) << unknown << told;
}

TEST_F(MachineTest, RecordsMetricsToAFile) {
    EXPECT_EQ(RunCommands({"Metrics.Record marks.tsv", "Restart", "Metrics.Stop"}), "");
    const auto marks = FileSystem::ReadAllText(options.dataFolder + "/marks.tsv").value_or("");
    EXPECT_NE(marks.find("\nSystemLoad(QualitySettings)\t"), marks.npos);
    EXPECT_TRUE(FileSystem::FileExists(options.dataFolder + "/profile.raw"));
    const std::string other = RunCommands({"Metrics.Record preferences.1"}, 1);
    EXPECT_NE(other.find("already exists and isn't a report"), other.npos);
}

TEST_F(MachineTest, TestAccountsSkipTheBeginning) {
    const std::string told =
        RunCommands({"View.Show Gallery/Cheats", "Input.Press Intro/Pressable",
                     "Input.Press Tutorials/Pressable", "Items.Print", "Levels.Next"});
    for (const char* part :
         {"Inventory.star 10000\n", "Inventory.Coin 0\n", "number 35\nindex 34\n"})
        EXPECT_NE(told.find(part), told.npos) << part;
    // Once pressed, the buttons are gone, even after the next start.
    EXPECT_EQ(RunCommands({"View.Show Gallery/Cheats", "Input.Press Intro/Pressable"}, 1),
              "Nothing that is shown is called \"Intro/Pressable\"\n");
}
