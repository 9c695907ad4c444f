// The levels in which something hangs, swings or flows.
#include "engine/physics/decorative_world.h"
#include "game_run.h"

struct CurtainLevels : GameTest {
    std::vector<std::string> left;  // one entry for each command "Count"

    CurtainLevels() {
        addCommands = [this](Commands& commands) {
            commands.Add("Count", "", [this] {
                left.push_back(std::to_string(CountNodes(NodeTree::Current().Root())) + " nodes, " +
                               std::to_string(physics::DecorativeWorld::Count()) + " worlds, " +
                               StartedFibers());
            });
        };
    }
};

TEST_F(CurtainLevels, LeaveNothingBehind) {
    const std::string told =
        RunCommands({"Level 81", "StressTest.Run 10", "Input.Press Close", "Count", "Level 81",
                     "StressTest.Run 10", "Input.Press Close", "Count"});
    EXPECT_NE(told.find("level 90 Won\n"), told.npos) << told;
    ASSERT_EQ(left.size(), 2u);
    EXPECT_EQ(left[0], left[1]);
}

// Even if the level ends or the game restarts meanwhile, nothing is left in the next level.
TEST_F(CurtainLevels, MayEndWhileACurtainRises) {
    const auto leave = [](const char* how) {
        return std::vector<std::string>{
            "Level 82",      "Levels.Play",   "Board.Areas",   "Board.Hit 0 3", "Board.Hit 2 3",
            "Board.Hit 5 3", "Board.Hit 1 2", "Board.Tick 20", "Board.Areas",   how,
            "Wait 3"};
    };
    for (const std::string& told : RunCases(
             {leave("Levels.Win"), leave("Levels.Lose"), leave("Wait 0"), leave("Levels.Win")}))
        EXPECT_EQ(told, "Level 82 is next\narea 0 4 3 7 locked 4\narea 0 4 3 7 opening 0\n");
}
