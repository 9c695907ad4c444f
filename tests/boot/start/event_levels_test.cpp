// Won levels feed the event that collects, and pay twice for a while.
#include "game_run.h"

TEST_F(GameTest, AWonLevelPaysTheEventInTheSameMoment) {
    const std::string begin = "CollectionEvents.Begin", print = "CollectionEvents.Print",
                      hearts = "CollectionEvents.Count 90 Normal Red";
    const auto told = TellEach({
        {"Level 41", begin, "Levels.Play", hearts, "Levels.Lose", "Input.Press Continue", print},
        // In the middle of the feast, so nobody has seen anything yet
        {"Level 41", begin, "Levels.Play", "CollectionEvents.Count 9 Rockets", "Levels.Win",
         "Restart", print},
        {"Level 41", begin, "DoubleRewards.Activate", "Levels.Play",
         "CollectionEvents.Count 90 Normal Yellow", "Levels.Win", "Levels.Rewards", print},
    });
    EXPECT_TRUE(told[0].contains("step 1 0 50")) << told[0];
    EXPECT_TRUE(told[1].contains("event rockets")) << told[1];
    EXPECT_TRUE(told[1].contains("step 2 1 17")) << told[1];
    EXPECT_TRUE(told[2].contains("row Normal Yellow 180 from 90")) << told[2];
    EXPECT_TRUE(told[2].contains("step 3 10 200")) << told[2];
}

TEST_F(GameTest, EventsBeginByThemselvesOnlyForPlayers) {
    const std::string print = "CollectionEvents.Print";
    const auto told = TellEach({{"Level 29", "Wait 2", print},
                                {"Level 28", "Service.Calendar on", "Wait 2", print},
                                {"Level 29", "Wait 2", print}});
    EXPECT_TRUE(told[0].contains("event none")) << told[0];
    EXPECT_TRUE(told[1].contains("event none")) << told[1];
    EXPECT_TRUE(told[2].contains("event felt-hearts")) << told[2];

    const std::string refused =
        Refusals({"CollectionEvents.Count 3 Rockets", "Level 5", "CollectionEvents.Begin"});
    for (const char* const why : {"No level is being played", "hasn't come to these events"})
        EXPECT_TRUE(refused.contains(why)) << refused;
}
