#include "engine/canvas/text.h"
#include "game_run.h"
#include "level/end/LevelCompletedView.h"

#include <algorithm>

// A new player wins one level. Returns what it has paid and shown, and the two counters of the main
// screen after a restart.
struct CountWonLevels : GameTest {
    std::string Win(const std::string& level, std::vector<std::string> commands) {
        options.dataFolder = folder / level + std::to_string(players++);
        commands.insert(commands.begin(), {"Level " + level, "Levels.Play", "Levels.Win"});
        std::string told = RunCommands(std::move(commands));
        told += RunCommands({"View.Texts Coins", "View.Texts Stars"});
        told = told.substr(told.find('\n') + 1);
        std::ranges::replace(told, '\n', ' ');
        for (const std::string_view part : {"MainView/Safe/Counters/", "/Amount:"})
            for (std::size_t at; (at = told.find(part)) != told.npos;) told.erase(at, part.size());
        return told;
    }
    int players = 0;
};

// Nine moves are left in the first level.
TEST_F(CountWonLevels, PayTheSameWhetherWatchedOrSkipped) {
    const char* const all =
        "paid Coin 29 paid star 150 row Coin 29 row star 150 "
        "sequences MainRewardsSequence Coins 29 Stars 150 ";
    EXPECT_EQ(Win("1", {"Levels.Rewards"}), all) << "the program ends while the view is open";
    EXPECT_EQ(Win("1", {"Levels.Rewards", "Input.Press GoHome"}), all);
    for (const char* const moment : {"Wait 1.1", "Wait 2.5", "Wait 4"})
        EXPECT_EQ(Win("1", {moment, "Input.Press Skip", "Levels.Rewards"}), all) << moment;
    EXPECT_EQ(Win("1", {"Wait 1.1"}), "Coins 29 Stars 150 ") << "the window was closed";
}

// Pieces are still falling. With a save from this moment, nobody may win the same level again.
TEST_F(CountWonLevels, MoveTheNumberOnWhenTheyPay) {
    const std::string told = RunCommands({"Level 9", "Levels.Play", "Board.Swipe 4 2 5 2",
                                          "Wait 0.1", "Levels.Win", "Wait 0.05", "Levels.Next"});
    EXPECT_NE(told.find("number 10"), told.npos) << told;
}

// The game restarts in the celebration, while moves fly or explode, and on the last screen.
TEST_F(CountWonLevels, RewardsSurviveARestart) {
    for (const char* const moment : {"Wait 1", "Wait 3.2", "Wait 5", "Wait 12"}) {
        options.dataFolder = folder / moment;
        const std::string told =
            RunCommands({"Level 5", "Levels.Play", "Levels.Win", moment, "Restart", "Levels.Next",
                         "View.Texts Coins", "View.Texts Stars"});
        EXPECT_NE(told.find("number 6"), told.npos) << moment << told;
        EXPECT_NE(told.find("Coins/Amount: 2"), told.npos) << moment << told;
        EXPECT_NE(told.find("Stars/Amount: 150"), told.npos) << moment << told;
    }
}

TEST_F(CountWonLevels, HardOnesPayMoreAndSomeHaveAPresent) {
    const std::string hard = Win("24", {"Wait 1.1", "Input.Press Skip", "Levels.Rewards"});
    int coins = 0, plain = 0;
    ASSERT_EQ(std::sscanf(hard.c_str(), "paid Coin %d paid star 200 row Coin %*d from %d", &coins,
                          &plain),
              2)
        << hard;
    EXPECT_EQ(coins, 3 * plain);

    const std::string present =
        Win("5", {"Wait 1.1", "Input.Press Skip", "Levels.Rewards", "Input.Press Continue",
                  "Input.Press Continue", "Input.Press Continue"});
    int row = 0, held = 0;
    ASSERT_EQ(std::sscanf(present.c_str(),
                          "paid Coin %d paid star 150 row Coin %d row star 150 sequences "
                          "MainRewardsSequence LevelRewardsSequence PieceProgressSequence Coins %d",
                          &coins, &row, &held),
              3)
        << present;
    EXPECT_EQ(coins, row + 200);
    EXPECT_EQ(held, coins);
}

TEST_F(CountWonLevels, WinAfterThreeLossesGivesAPresent) {
    const std::string told =
        RunCommands({"Level 31", "LevelRewards.SetFailCounter 2", "Levels.Play", "Levels.Lose",
                     "Input.Press Close", "Input.Press Close", "Wait 3",
                     "LevelRewards.ShowProgress", "Input.Press Start", "Levels.Win", "Wait 1",
                     "Levels.Rewards", "Analytics.Events", "LevelRewards.ShowProgress"});
    for (const std::string_view line : Split(told, '\n'))
        if (line.starts_with("levelFailed ") || line.starts_with("levelCompleted "))
            EXPECT_EQ(line.contains("LevelRewards="), line.starts_with("levelCompleted ")) << line;
    EXPECT_TRUE(told.contains("fails: 3/3, wins: 0/6\npaid UnlimitedLives 900\n")) << told;
    EXPECT_TRUE(told.ends_with("fails: 0/3, wins: 0/6\n")) << told;
}

// This way, the player sees the payment being counted up.
TEST_F(CountWonLevels, CounterStartsAtThePreviousAmount) {
    std::string stars;
    done = [&stars] {
        auto* const view = NodeTree::Current().Root().FindBelow<LevelCompletedView>();
        if (view) stars = view->Root().FindNode("Safe/Counters/Stars/Amount")->Find<Text>()->Get();
        return view != nullptr;
    };
    RunCommands({"Items.Give Inventory.star 7", "Levels.Play", "Levels.Win", "Wait 1.1",
                 "Input.Press Skip", "Wait 0.05", "WaitUntilDone"});
    EXPECT_EQ(stars, "7");
}

// The progress bar towards the next piece is shown last, and closes without a touch.
TEST_F(CountWonLevels, AlwaysLetThePlayerGoHome) {
    const std::string told =
        RunCommands({"Level 9", "Levels.Play", "Levels.Win", "Wait 1.1", "Input.Press Skip",
                     "Input.Press Continue", "Input.Press GoHome", "View.Stack"});
    EXPECT_NE(told.find("\nMainView"), told.npos) << told;
    EXPECT_EQ(told.find("PreGameView"), told.npos) << told;
}

TEST_F(CountWonLevels, AnnounceEachNewPieceOnce) {
    const std::string told = RunCommands(
        {"Level 13", "Levels.Play", "Levels.Win", "Wait 1.1", "Input.Press Skip",
         "Input.Press Continue", "Levels.Rewards", "Input.Press PlayNext", "Input.Press Start",
         "Levels.Win", "Wait 1.1", "Input.Press Skip", "Pieces.Next"});
    EXPECT_NE(told.find("PieceUnlockedSequence"), told.npos) << told;
    EXPECT_NE(told.find("reached cover"), told.npos) << told;
    EXPECT_NE(RunCommands({"Levels.Rewards"}, 1).find("No level has been won"), told.npos);
}
