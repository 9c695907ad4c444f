// A minute of somebody who can't read: with everything on, the game ends in order.
#include "game_run.h"

TEST_F(GameTest, GoesOnWhateverIsPressed) {
    for (const int level : {21, 61, 86}) {
        options.dataFolder = folder / std::to_string(level);
        const std::string told =
            Tell({"Level " + std::to_string(level), "Player.Name Ada", "Teams.Join town-2",
                  "Service.Calendar on", home, "StressTest.Monkey 250 " + std::to_string(level),
                  "View.Stack"});
        EXPECT_TRUE(told.contains("Input.Press ")) << told;
    }
}
