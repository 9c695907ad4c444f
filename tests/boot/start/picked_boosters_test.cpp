#include "engine/assets/asset_loader.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "game_run.h"
#include "level/start/MainPreGameView.h"
#include "level/streak/WinStreakConsequence.h"
#include "level/streak/WinStreakProgressBar.h"

#include <algorithm>
#include <sstream>

namespace {
// Level 8 has no power pieces of its own.
struct PickedBoosters : GameTest {
    // The power pieces on the last printed board, and how many rockets, bombs,
    // coins and lives are left.
    std::string After(std::vector<std::string> commands) {
        commands.insert(commands.begin(), "Level 8");
        commands.insert(commands.end(), {"Items.Print", "Board.Print"});
        std::istringstream told(RunCommands(std::move(commands)));
        std::string pieces, left;
        for (std::string line; std::getline(told, line);) {
            if (line.starts_with("tick")) pieces.clear();
            if (line.find(' ') == line.npos)
                for (const char piece : line)
                    if (std::string_view("hvbms").contains(piece))
                        pieces += piece == 'v' ? 'h' : piece;
            for (const char* const item : {"BoosterRocket ", "BoosterBomb ", "Coin ", "Life "})
                if (line.starts_with(std::string("Inventory.") + item))
                    left += " " + line.substr(line.rfind(' ') + 1);
        }
        std::ranges::sort(pieces);
        return pieces + left;
    }
};
const std::string button = "Input.Press PreGameBoosterButton";
}  // namespace

TEST_F(PickedBoosters, AreOnTheBoardAndTakenOnce) {
    const std::string give = "Items.Give Inventory.BoosterBomb 2 Inventory.BoosterRocket 1";
    EXPECT_EQ(After({give, "Levels.Play BoosterBomb BoosterRocket"}), "bh 0 1 0 4");
    options.dataFolder = folder / "picked again";
    EXPECT_EQ(After({give, "Input.Press Play", "Wait 1", button + "BoosterBomb",
                     button + "BoosterRocket", button + "BoosterBomb", button + "BoosterBomb",
                     button + "BoosterRocket", "Input.Press Start"}),
              "b 1 1 0 4");
    options.dataFolder = folder / "unlimited";
    EXPECT_EQ(After({"Items.Give Inventory.BoosterBomb_Unlimited 3600", "Levels.Play"}),
              "b 0 0 0 4");

    // Players who double-click everything still take the booster along, and don't give up anything.
    options.dataFolder = folder / "clicked twice";
    options.step = 0.01;
    const std::string bomb = "Input.Drag PreGameBoosterButtonBoosterBomb 0 0",
                      giveUp = "Input.Drag GoHome 0 0", quickly = "Wait 0.01";
    EXPECT_EQ(After({give, "Input.Press Play", "Wait 1", bomb, quickly, bomb, "Input.Press Start",
                     "Levels.Lose", giveUp, quickly, giveUp}),
              "b 1 1 0 4");
}

TEST_F(PickedBoosters, AreBoughtWhereNoneIsLeft) {
    EXPECT_EQ(After({"Items.Give Inventory.Coin 2000", "Input.Press Play", "Wait 1",
                     button + "BoosterBomb", "Input.Press Exit", button + "BoosterBomb",
                     "Input.Press Refill", "Wait 3", "Input.Press Start"}),
              "b 0 2 700 4");
}

TEST_F(PickedBoosters, CostNothingWhenTheLevelDoesNotBegin) {
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {{"Level 12", "Levels.Play BoosterBomb"}, "The player has no BoosterBomb\n"},
        {{"Level 2", "Levels.Play BoosterBomb"}, "BoosterBomb is unlocked in level 6\n"},
        {{"Level 12", "Levels.Play Needle"},
         "\"Needle\" isn't a booster that can be picked before a level\n"}};
    for (const auto& [commands, reason] : cases) {
        EXPECT_TRUE(RunCommands(commands, 1).ends_with(reason)) << reason;
        EXPECT_EQ(RunCommands({"View.Stack"}), "MainView\n");
    }
    const std::string told =
        RunCommands({"Level 12", "Items.Give Inventory.BoosterBomb 1", "Input.Press Play", "Wait 1",
                     button + "BoosterBomb", "Input.Press Close", "Items.Print"});
    EXPECT_NE(told.find("BoosterBomb 1\n"), told.npos) << told;
}

// The second offer of moves includes a rocket, the third one a bomb.
TEST_F(PickedBoosters, AlsoComeWithMoreMoves) {
    std::vector<std::string> commands{"Items.Give Inventory.Coin 6000", "Levels.Play"};
    const char* const boards[] = {" 0 0 5100 4", "h 0 0 3800 4", "bh 0 0 1900 4"};
    for (const char* const board : boards) {
        options.dataFolder = folder / board;
        commands.insert(commands.end(), {"Levels.Lose", "Input.Press Continue"});
        EXPECT_EQ(After(commands), board);
    }
}

// Players can earn boosters with videos before a level that they have lost once, and when they are
// out of moves. Closing the view doesn't lose the boosters yet.
TEST_F(PickedBoosters, CanBeEarnedWithVideos) {
    const std::vector<std::string> film{"Input.Press WatchVideo", "Wait 4",
                                        "Input.Press CloseVideo"};
    std::vector<std::string> before{"Level 27",          "Levels.Play",       "Levels.Lose",
                                    "Input.Press Close", "Input.Press Close", "Wait 3"};
    before.insert(before.end(), film.begin(), film.end());
    before.insert(before.end(), {"Input.Press Claim", "Input.Press Close", "Input.Press Stay",
                                 "Input.Press Start"});
    EXPECT_EQ(After(before), "h 0 0 0 3");

    options.dataFolder = folder / "more moves";
    std::vector<std::string> later{"Level 15", "Levels.Play", "Levels.Lose"};
    for (int i = 0; i < 2; ++i) later.insert(later.end(), film.begin(), film.end());
    later.insert(later.end(), {"Input.Press Claim", "Wait 3"});
    EXPECT_EQ(After(later), "h 0 0 0 4");
}

TEST_F(PickedBoosters, ExitWarningReturnsThePlayersChoice) {
    std::string answers;
    addCommands = [&answers](Commands& commands) {
        commands.Add("Warn", "", [&answers] {
            auto* const view = NodeTree::Current().Root().FindBelow<MainPreGameView>();
            FiberCtrl::Pool().Run([](std::string* all, Ref<MainPreGameView> asked) -> Routine {
                const EnumeratorResult<bool> stays;
                co_yield asked->ShowWarningOnExit("Careful", stays);
                *all += stays ? "stays " : "leaves ";
            }(&answers, *view));
        });
    };
    RunCommands({"Level 8", "Input.Press Play", "Wait 1", "Warn", "Wait 0.5", "Input.Press Stay",
                 "Warn", "Wait 0.5", "Input.Press Leave", "Input.Press Start"});
    EXPECT_EQ(answers, "stays leaves ");
}

// The tutorial before level 6 makes sure that the player has three rockets, bombs and magics.
TEST_F(PickedBoosters, AreTaughtOnce) {
    const std::string told =
        RunCommands({"Level 6", "Tutorials.Enable on", "Input.Press Play", "Wait 1.5",
                     "Tutorials.Print", "Tutorials.Follow", "Items.Print"});
    EXPECT_NE(told.find("view PreGameBoosters Pick"), told.npos) << told;
    EXPECT_NE(told.find("BoosterMagic 3"), told.npos) << told;
    EXPECT_NE(RunCommands({"Tutorials.Print"}).find("PreGameBoosters"), std::string::npos);
}

// ---------------------------------------------------------------- the streak
TEST_F(PickedBoosters, AStreakBringsMoreEachTime) {
    const std::string told =
        RunCommands({"Level 12", "Levels.Visit won won won:home", "WinStreak.Print"});
    EXPECT_NE(told.find("available yes\nunlocks 10\ntier 3\nlast 2\nmost 3\n"
                        "gives BoosterRocket 1\ngives BoosterBomb 1\n"),
              told.npos)
        << told;
    EXPECT_EQ(After({"Levels.Play"}), " 0 0 260 4") << "there is no streak before level 10";
    EXPECT_NE(RunCommands({"Level 12", "Levels.Play", "WinStreak.Print"}).find("tier 0\nlast 3\n"),
              std::string::npos);
    EXPECT_NE(RunCommands({"WinStreak.Print"}).find("tier 0\n"), std::string::npos)
        << "a level that was never finished ends the streak";
}

// Adds a command that prints whether the open view warns of losing the streak.
static void AddAtStake(Commands& commands) {
    commands.Add("AtStake", "", [] {
        auto* const lost = NodeTree::Current().Root().FindBelow<WinStreakFailConsequence>();
        PrintLine(lost ? "the streak is at stake" : "nothing is at stake");
    });
}

TEST_F(PickedBoosters, GivingUpATutorialLevelEndsTheStreak) {
    addCommands = AddAtStake;
    std::vector<std::string> commands{"Level 32", "Levels.Visit won:home"};
    for (int attempt = 0; attempt < 2; ++attempt)
        commands.insert(commands.end(),
                        {"Input.Press Play", "Wait 1", "Tutorials.Enable on", "Input.Press Start",
                         "Wait 2", "Input.Press Pause", "Input.Press GiveUp", "AtStake",
                         "Tutorials.Enable off", "Input.Press Abandon", "WinStreak.Print"});
    const std::string told = RunCommands(commands);
    const auto lost = told.find("the streak is at stake\n");
    ASSERT_NE(lost, told.npos) << told;
    EXPECT_NE(told.find("tier 0\nlast 1\n", lost), told.npos) << told;
    EXPECT_NE(told.find("nothing is at stake\n", lost), told.npos) << told;
}

// A price that has changed meanwhile is shown first. Players without enough coins get to the shop.
TEST_F(PickedBoosters, ALostStreakCanBeBoughtBack) {
    addCommands = [](Commands& commands) {
        AddAtStake(commands);
        commands.Add("CountStars", "Counts the stars where pieces have landed", [] {
            PrintLine(
                Format("{0} stars", NodeTree::Current().Root().FindNodes("LandingStars").size()));
        });
    };
    // What the player does, and what is seen then.
    const std::pair<std::vector<std::string>, const char*> steps[] = {
        {{"Level 12", "Levels.Visit won won:home", "Levels.Play", "Levels.Lose",
          "Input.Press Close", "Wait 0.5", "AtStake"},
         "the streak is at stake\n"},
        {{"Input.Press Close", "Wait 3", "Input.Press Streak", "Wait 0.5", "View.Stack"},
         "\nWinStreakInfoView\n"},
        {{"Input.Press Close", "Wait 0.5", R"(Configuration.Set WinStreakConfig {"Refill": 500})",
          "Input.Press Refill", "Wait 0.5", "View.Texts"},
         "Refill/Price/Amount: 500\n"},
        {{"Input.Press Refill", "Wait 0.5", "View.Stack"}, "\nShopView\n"},
        {{"Input.Press Close", "Wait 0.5", "Items.Give Inventory.Coin 1000", "Input.Press Refill",
          "Input.Press Refill", "Wait 1.5", "View.Texts"},
         "/Kept/Bar/Label: 2/3\n"},
        {{"WinStreak.Print", "Items.Print"}, "tier 2\n"},
        {{"Input.Press Start", "Wait 6", "CountStars"}, "Inventory.Coin 740\n"},
        {{"Board.Print"}, "0 stars\n"}};
    std::vector<std::string> commands;
    for (const auto& step : steps)
        commands.insert(commands.end(), step.first.begin(), step.first.end());
    const std::string told = RunCommands(commands);
    std::size_t at = 0;
    for (const auto& step : steps) {
        at = told.find(step.second, at);
        ASSERT_NE(at, told.npos) << step.second << told;
    }
    EXPECT_TRUE(told.find('b', told.find("goals", at)) != told.npos)
        << "a bomb was added: " << told;
}

// The game has no screen with this bar yet, so the test shows it.
TEST_F(PickedBoosters, TheBarAfterAWinFollowsTheStreak) {
    addCommands = [](Commands& commands) {
        commands.Add("ShowWin", "", []() -> Routine {
            Node& screen = NodeTree::Current().Root().FindBelow<MainView>()->Root();
            auto& bar = Assets::Create<WinStreakProgressBar>(WinStreakProgressBar::path, screen);
            bar.SetVisualActiveTier(1);
            EXPECT_EQ(bar.GetProgessValue(1), 2 * bar.GetProgessValue(2));
            co_yield bar.AnimateProgress(1, 2);
        });
    };
    EXPECT_EQ(RunCommands({"ShowWin", "View.Texts WinStreakProgressBar"}),
              "MainView/WinStreakProgressBar/Bar/Label: 2/3\n");
}
