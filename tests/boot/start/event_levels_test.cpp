// Collection events, and the levels that count for them.
#include "engine/canvas/text.h"
#include "game_run.h"
#include "level/end/LevelCompletedView.h"

#include <algorithm>

TEST_F(GameTest, WinAndEventPointsAreSavedTogether) {
    const std::string begin = "CollectionEvents.Begin", print = "CollectionEvents.Print",
                      spools = "CollectionEvents.Count 90 Normal Green";
    const auto told = RunCases({
        {"Level 41", begin, "Levels.Play", spools, "Levels.Lose", "Input.Press Continue", print},
        // During the celebration, so the player hasn't seen anything yet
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

TEST_F(GameTest, EventScreenShowsTheProgress) {
    const std::string begin = "CollectionEvents.Begin", open = "Input.Press CollectionEvent",
                      spools = "CollectionEvents.Count 99 Normal Green", row = "List/Rows/",
                      item = row + "CollectionsEventRewardItem/";
    const auto told = RunCases(
        {{"Level 41", begin, "Levels.Play", spools, "Input.Press Pause",
          "Input.Press PauseLevelView/Safe/Panel/Body/Buttons/GiveUp", "View.Texts Costs",
          "Input.Press KeepPlaying", "Levels.Win", "Restart", open, "View.Texts",
          "Input.Press CollectionEventsView/Safe/Panel/Body/Buttons/Play", "View.Stack"},
         // The event ends while the player is looking at it.
         {open, "Clock.Forward 200000", "Wait 2",
          "Input.Press CollectionEventsView/Safe/Panel/Close", "View.Stack", "Refused " + open}});
    EXPECT_TRUE(told[0].contains("CollectionEventConsequence/Amount: 99\n")) << told[0];
    for (const char* const seen : {"Progress/Bar/Label: 49/120\n", "Ribbon/Title: Spools for the"})
        EXPECT_TRUE(told[0].contains(seen)) << seen << told[0];
    EXPECT_TRUE(told[0].contains(item + "Done/Number: 1\n")) << told[0];
    EXPECT_TRUE(told[0].contains(item + "Open/Number: 2\n")) << told[0];
    EXPECT_TRUE(told[0].contains("\nMainPreGameView\nMainView\n")) << told[0];
    EXPECT_TRUE(
        told[1].ends_with("MainView\nNothing that is shown is called \"CollectionEvent\"\n"))
        << told[1];
}

TEST_F(GameTest, EventsOnlyStartByThemselvesWithTheCalendar) {
    const std::string print = "CollectionEvents.Print";
    const auto told = RunCases({{"Level 29", "Wait 2", print},
                                {"Level 28", "Service.Calendar on", "Wait 2", print},
                                {"Level 29", "Refused Input.Press Close", "Wait 2", print}});
    EXPECT_TRUE(told[0].contains("event none")) << told[0];
    EXPECT_TRUE(told[1].contains("event none")) << told[1];
    EXPECT_TRUE(told[2].contains("event thread-spools")) << told[2];

    const std::string refused =
        Refusals({"CollectionEvents.Count 3 Rockets", "Level 5", "CollectionEvents.Begin"});
    for (const char* const why : {"No level is being played", "hasn't reached these events"})
        EXPECT_TRUE(refused.contains(why)) << refused;
}

// A single win pays coins for the level, for a step of the event and as a present. The player has
// all of them at once, and sees them one after another.
TEST_F(GameTest, CoinCounterOnlyRisesDuringRewards) {
    std::vector<int> coins;
    bool isHome = false;
    done = [&] {
        auto* const view = NodeTree::Current().Root().FindBelow<LevelCompletedView>();
        if (!view) return isHome = !coins.empty();
        const int shown =
            std::stoi(view->Root().FindNode("Safe/Counters/Coins/Amount")->Find<Text>()->Get());
        if (coins.empty() || coins.back() != shown) coins.push_back(shown);
        view->Owner().Call("ClickedContinue");
        view->Owner().Call("ClickedGoHome");
        return false;
    };
    const std::string told = RunCommands({"Level 36", "Levels.Visit won won won won won won:home",
                                          "CollectionEvents.Begin", "Levels.Play",
                                          "CollectionEvents.Count 51 Normal Green", "Levels.Win",
                                          "Levels.Rewards", "WaitUntilDone", "View.Texts Coins"});
    EXPECT_TRUE(told.contains("paid Coin 146")) << told;
    EXPECT_TRUE(told.contains("row Coin 46")) << told;
    EXPECT_TRUE(told.contains("Coins/Amount: 266")) << told;
    ASSERT_TRUE(isHome);
    EXPECT_TRUE(std::ranges::is_sorted(coins)) << testing::PrintToString(coins);
    EXPECT_EQ(coins.front(), 120);
    EXPECT_EQ(coins.back(), 266);
}
