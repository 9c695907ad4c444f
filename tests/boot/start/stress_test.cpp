#include "foundation/fibers/fiber_ctrl.h"
#include "game_run.h"

struct StressTestRuns : GameTest {
    StressTestRuns() {
        addCommands = [this](Commands& commands) {
            commands.Add("Count", "", [this] {
                nodes.push_back(CountNodes(NodeTree::Current().Root()));
                fibers.push_back(StartedFibers());
            });
        };
    }
    std::vector<int> nodes;
    std::vector<std::string> fibers;
};

TEST_F(StressTestRuns, PlaysFromLevelToLevelAndLeavesNothingBehind) {
    const std::string told = RunCommands({"StressTest.Run 5", "Input.Press Close", "Count",
                                          "StressTest.Run 4", "Input.Press Close", "Count",
                                          "Levels.Attempt", "Analytics.Count", "Pieces.Met"});
    EXPECT_TRUE(told.starts_with("level 1 Won\nlevel 2 Won\nlevel 3 Won\nlevel 4 Won\n")) << told;
    for (const char* const line :
         {"number 10\n", "ended Won Won Won Won Won LeftPreAttempt Won Won Won Won LeftPreAttempt",
          "\nlevelStarted 9\n", "\nlevelCompleted 9\n", "\nn\n"})
        EXPECT_NE(told.find(line), told.npos) << line << told;
    ASSERT_EQ(nodes.size(), 2u);
    EXPECT_EQ(nodes[0], nodes[1]);
    EXPECT_EQ(fibers[0], fibers[1]);
}

// The live features first show their intros: one or two on each return to the main screen, and
// others on other days.
TEST_F(StressTestRuns, LeavesNothingBehindWhereLiveFeaturesAreOn) {
    const std::string close = "Refused Input.Press Close";
    std::vector<std::string> commands{"Level 61", "Service.Calendar on"};
    for (int i = 0; i < 8; ++i)
        commands.insert(commands.end(), {"FullScreenManager.ChangeToSameScreen", close, close});
    for (const char* const run : {"StressTest.Run 4", "StressTest.Run 3"}) {
        commands.emplace_back(run);
        for (int i = 0; i < 4; ++i) commands.insert(commands.end(), {close, "Wait 3"});
        commands.emplace_back("Count");
    }
    const std::string told = RunCommands(std::move(commands));
    ASSERT_EQ(nodes.size(), 2u) << told;
    EXPECT_EQ(nodes[0], nodes[1]) << told;
    EXPECT_EQ(fibers[0], fibers[1]) << told;
}

TEST_F(StressTestRuns, WorksDuringAScene) {
    EXPECT_EQ(RunCommands({"Cutscene.Begin Wrenna/shutters", "StressTest.Run 1"}), "level 1 Won\n");
}

// The back key doesn't close the present's view.
TEST_F(StressTestRuns, TakesAPresent) {
    const std::string told = RunCommands({"Level 36", "Service.Begin special-offer/biscuits", home,
                                          "View.Stack", "StressTest.Run 1", "Items.Print"});
    EXPECT_TRUE(told.contains("SpecialOfferView_biscuits\nMainView\nlevel 36 Won\n")) << told;
    EXPECT_TRUE(told.contains("\nInventory.BoosterRocket 1\n")) << told;
}

TEST_F(StressTestRuns, TakesAFreeLifeOrReportsThatNoneIsLeft) {
    const std::string free = RunCommands({"Inventory.Deplete Life", "StressTest.Run 1"});
    EXPECT_TRUE(free.ends_with("\nlevel 1 Won\n")) << free;
    const std::string none =
        RunCommands({"Inventory.Deplete Life", "Ads.Videos off", "StressTest.Run 1"}, 1);
    EXPECT_TRUE(none.ends_with("\nThe player has no lives left, and can't get a free one now\n"))
        << none;
}

TEST_F(StressTestRuns, ReportsTheViewThatBlocksIt) {
    EXPECT_EQ(RunCommands({"View.Show Gallery/Parts", "StressTest.Run 1"}, 1),
              "Parts has been on top for a minute, and nothing moves\n");
    EXPECT_EQ(RunCommands({"StressTest.Run 0"}, 1), "The number of levels must be at least 1\n");
}
