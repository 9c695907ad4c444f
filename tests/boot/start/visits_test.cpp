#include "foundation/fibers/fiber_ctrl.h"
#include "game_run.h"

#include <regex>

using VisitsTest = GameTest;

TEST_F(VisitsTest, LeadFromTheFirstLevelBackHome) {
    const std::string played =
                          "event SessionStarted\nlives 4\nevent AttemptStarted\n"
                          "event FinalResult\n",
                      cleared = "step CleanUp\nevent SessionEnded\n";
    const auto won = [&](int level) {
        return played + "lives 5\nstep GiveRewards\nprogress " + std::to_string(level) +
               "\nstep CompletedFlow\n" + cleared;
    };
    EXPECT_EQ(RunCommands({"Levels.Visit won won:home"}),
              "level 1 first-stitches main.normal.normal\n" + won(1) + "decision next\n" +
                  "level 2 rockets main.normal.normal\n" + won(2) + "decision home\n");
    EXPECT_EQ(RunCommands({"Levels.Visit lost abandoned"}),
              "level 3 bombs main.normal.normal\n" + played + "step FailedFlow\n" + cleared +
                  "decision pre-game\n" + "level 3 bombs main.normal.normal\n" +
                  "event SessionStarted\nlives 3\nevent AttemptStarted\nevent FinalResult\n" +
                  cleared + "decision home\n");
}

TEST_F(VisitsTest, StopWithoutLivesOrAfterGoingHome) {
    const auto lastLine = [&](const char* command) {
        const std::string told = RunCommands({command}, 1);
        return told.substr(told.rfind('\n', told.size() - 2) + 1);
    };
    EXPECT_EQ(lastLine("Levels.Visit won lsot"), "\"lsot\" isn't a possible outcome\n");
    EXPECT_EQ(lastLine("Levels.Visit lost:home won won"),
              "Unused outcomes: 2, because the player has returned to the main screen\n");
    EXPECT_EQ(lastLine("Levels.Visit lost lost lost lost lost"),
              "Unused outcomes: 1, because no life is left\n");
    options.facts = {{"clockAhead", "3600"}};
    EXPECT_EQ(lastLine("Levels.Visit lost lost lost"),
              "Unused outcomes: 1, because no life is left\n");
}

TEST_F(VisitsTest, LeaveNothingBehind) {
    std::vector<int> nodes;
    std::vector<std::string> fibers;
    done = [&] {
        nodes.push_back(CountNodes(NodeTree::Current().Root()));
        // Leaves out what is sent to the service, because that depends on the machine's own clock.
        fibers.push_back(std::regex_replace(
            StartedFibers(), std::regex(".*(AnalyticsUploads|ServedAttribution).*\n"), ""));
        return true;
    };
    std::string hundred = "Levels.Visit";
    for (int i = 0; i < 100; ++i) hundred += " won";
    // From level 41 on, the game tries to download the next special episode,
    // which doesn't exist here.
    RunCommands({"Level 41", "Wait 2", "Levels.Visit won", "Wait 3", "WaitUntilDone", hundred,
                 "Wait 3", "WaitUntilDone"});
    ASSERT_EQ(nodes.size(), 2u);
    EXPECT_EQ(nodes[0], nodes[1]);
    EXPECT_EQ(fibers[0], fibers[1]);
}
