// Somebody presses buttons at random, with everything switched on. The game must end normally.
#include "game_run.h"

TEST_F(GameTest, SurvivesRandomPresses) {
    for (const int level : {21, 61, 86}) {
        options.dataFolder = folder / std::to_string(level);
        const std::string told =
            RunCommands({"Level " + std::to_string(level), "Player.Name Ada", "Teams.Join town-2",
                         "Service.Calendar on", home,
                         "StressTest.Monkey 250 " + std::to_string(level), "View.Stack"});
        EXPECT_TRUE(told.contains("Input.Press ")) << told;
    }
}
