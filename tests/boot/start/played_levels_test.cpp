#include "board/game/GameBoard.h"
#include "board/spawning/IDynamicDifficultyAdjustment.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/surfaces/VisualScrollingLevelSystem.h"
#include "board/view/testing/LevelTestingViews.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/files/file_system.h"
#include "foundation/text/format.h"
#include "game_run.h"

#include <algorithm>
#include <cmath>

namespace {
struct PlayedLevels : GameTest {
    PlayedLevels() {
        addCommands = [](Commands& commands) {
            commands.Add("Minimise", "Minimises the window, and comes back", [] {
                Host& host = Host::Current();
                host.FocusChanged.Raise(false);
                host.PauseChanged.Raise(true);
                host.PauseChanged.Raise(false);
                host.FocusChanged.Raise(true);
            });
            commands.Add("PressX", "Asks the game whether the window may close", [] {
                const auto& mayClose = Host::Current().mayClose;
                PrintLine(!mayClose || mayClose() ? "closes" : "stays");
            });
        };
    }

    // The state of the attempt in one line: number, board, moves, how often moves were bought, and
    // how it has ended.
    std::string Attempt(std::vector<std::string> commands) {
        commands.emplace_back("Levels.Attempt");
        std::string told = RunCommands(std::move(commands));
        told = told.substr(told.rfind("number "));
        std::ranges::replace(told, '\n', ' ');
        return told;
    }
};
}  // namespace

TEST_F(PlayedLevels, WinAdvancesTheLevelAndReturnsTheLife) {
    EXPECT_EQ(Attempt({"Levels.Play"}), "number 1 board on moves 9 paid 0 ended ");
    EXPECT_EQ(Attempt({"Levels.Play", "Levels.Win", "Input.Press GoHome"}),
              "number 2 board off ended Won ");
    EXPECT_EQ(Attempt({"Levels.Play", "Levels.Win", "Input.Press GoHome"}),
              "number 3 board off ended Won ");
}

// Most kinds of pieces, and a part of the board behind a curtain.
constexpr std::string_view anyPieces = R"(RGBYPRGB
G1234567
B890acde
Yfgijklq
DDBYPRGo
CDtuwxyz
BhvbmsRG
YPRGBYPR

1 = crate*2
2 = stone
3 = chest
4 = glass HitByColourState{"c": 1}
5 = slow
6 = spool
7 = R + cover
8 = G + hoop
9 = pincushion
0 = honey
a = jelly
c = lamp*2
d = mirror
e = strongbox*3
f = parcel
g = kettle
i = urn
j = letterbox
k = launcher
l = dc*3
q = bolt
o = carpet + B
t = dye + Y
u = floor + G
w = G + tap
x = drain + Y
y = pipe
z = slow
C = block
D = (block)
areas = 0 7 1 7 R*99
flow = Foam 60
goals = stone
)";

TEST_F(PlayedLevels, EveryPieceCanBeTappedAndHitWithoutWarnings) {
    const std::string pieces = folder / "pieces.txt";
    ASSERT_TRUE(FileSystem::WriteAllBytes(pieces, anyPieces));
    std::vector<std::string> commands{"Board.Load " + pieces + " view=on hints=off"}, hits;
    for (const int y : {7, 6, 5, 4, 2})
        for (int x = 0; x < 8; ++x) {
            commands.push_back(Format("Board.Swipe {0} {1}", x, y));
            hits.push_back(Format("Board.Hit {0} {1}", x, y));
        }
    commands.insert(commands.end(), {"Board.Print", "Board.Swipe 3 1", "Board.Settle"});
    for (int i = 0; i < 3; ++i) {
        commands.insert(commands.end(), hits.begin(), hits.end());
        commands.emplace_back("Board.Settle");
    }
    bool hasAlarm = false;
    done = [&] {
        const Node& root = NodeTree::Current().Root();
        const auto* const zone = root.FindBelow<VisualDangerZone>();
        hasAlarm |= zone && zone->Owner().FindNode("Alarm")->Active();
        return root.FindBelow<LevelTestingMessageView>() != nullptr;
    };
    commands.insert(commands.end(),
                    {"Board.Print",
                     "Board.Load \"" SOURCE_FOLDER "/content/levels/regions/right.json\" view=on",
                     "WaitUntilDone"});
    const std::string told = RunCommands(std::move(commands));
    EXPECT_TRUE(hasAlarm);
    EXPECT_FALSE(told.contains("warning: ") || told.contains("error: ")) << told;
    EXPECT_TRUE(told.contains(" 100 moves")) << "none of them takes a move";
    const std::string left = told.substr(told.rfind("tick "));
    EXPECT_TRUE(left.contains(" 99 moves")) << "the bomb must take a move";
    for (const std::string_view broken :
         {"block", "crate", "chest", "glass", "lamp", "mirror", "strongbox"})
        EXPECT_FALSE(left.contains(broken)) << left;
}

// The offers of the shipped configuration: 900 coins, then 1300.
TEST_F(PlayedLevels, PriceOfMovesRisesAndResetsPerAttempt) {
    const std::vector<std::string> lose{"Levels.Lose", "Input.Press Continue"};
    std::vector<std::string> commands{"Items.Give Inventory.Coin 3100", "Levels.Play"};
    for (int i = 0; i < 2; ++i) commands.insert(commands.end(), lose.begin(), lose.end());
    EXPECT_EQ(Attempt(commands), "number 1 board on moves 19 paid 2 ended ");

    // 900 coins are left. Level 1 restarts at once, and its first offer costs exactly that.
    EXPECT_EQ(Attempt({"Levels.Play", "Levels.Lose", "Input.Press GoHome", "Input.Press GoHome",
                       "Levels.Lose", "Input.Press Continue"}),
              "number 1 board on moves 14 paid 1 ended Failed ");
    const std::string told = RunCommands(
        {"Levels.Play", "Levels.Lose", "Input.Press Continue", "Shop.Buy coins2", "Input.Press Pay",
         "Input.Press TapArea", "Wait 4", "Levels.Attempt", "Items.Print"});
    EXPECT_TRUE(told.contains("board on\nmoves 14\npaid 1\n"))
        << "the shop must open, and the moves follow: " << told;
    EXPECT_TRUE(told.contains("Inventory.Coin 300\n"))
        << "the player must still pay for the moves: " << told;
}

// The clock also stops while the pause view is shown because the window was minimised.
TEST_F(PlayedLevels, QuestionsPauseTheTimer) {
    const std::string told =
        RunCommands({"Items.Give Inventory.BoosterShuffle 1", "Level 26", "Levels.Play", "Minimise",
                     "Levels.Attempt", "Input.Press Switches/Music", "Input.Press Switches/Sound",
                     "Wait 20", "Levels.Attempt", "Input.Press Resume",
                     "Input.Press BoosterShuffle", "Wait 1", "Levels.Attempt", "Wait 20",
                     "Levels.Attempt", "Input.Press Cancel", "Wait 2", "Levels.Attempt"});
    std::vector<std::string> times;
    for (std::size_t at = 0; (at = told.find("time ", at)) != told.npos; ++at)
        times.push_back(told.substr(at, told.find('\n', at) - at));
    ASSERT_EQ(times.size(), 5u) << told;
    EXPECT_EQ(times[0], times[1]);
    EXPECT_EQ(times[2], times[3]);
    EXPECT_NE(times[3], times[4]);
}

TEST_F(PlayedLevels, PauseShowsProgressTowardsTheNextPiece) {
    const std::pair<const char*, const char*> levels[] = {
        {"Level 90", ""}, {"Level 12", "New/Words: New!\n"}, {"Level 13", "Way/Steps: 1/2\n"}};
    std::vector<std::vector<std::string>> commands;
    for (const auto& [level, steps] : levels)
        commands.push_back({level, "Levels.Play", "Input.Press Pause", "View.Texts NextPiece"});
    const std::vector<std::string> told = RunCases(commands);
    for (std::size_t i = 0; i < told.size(); ++i)
        EXPECT_TRUE(told[i].ends_with(*levels[i].second ? levels[i].second : " is next\n"))
            << told[i];
}

// More moves can't help if time is up, so the player only reads that it is.
TEST_F(PlayedLevels, TimedLevelsShowTimeIsUpBeforeTheyEnd) {
    const std::string told = RunCommands(
        {"Level 26", "Levels.Play", "Wait 85.5", "View.Texts TimeIsUp", "Wait 3", "View.Stack"});
    EXPECT_NE(told.find("Words: Time is up\nMainPreGameView\n"), told.npos) << told;
    EXPECT_EQ(Attempt({"Level 26", "Levels.Play", "Levels.Lose", "Input.Press Close"}),
              "number 26 board off ended Failed LeftPreAttempt ");
}

// Boards whose first region is below or above the next one, and one whose lowest row is hidden.
TEST_F(PlayedLevels, ActivePartOfTheBoardIsCentred) {
    std::string middles;
    addCommands = [&](Commands& commands) {
        commands.Add("Middle", "", [&] {
            const auto& board = *NodeTree::Current().Root().FindBelow<VisualBoard>();
            const Vector3 middle =
                board.Owner().WorldMatrix().Inverse()(board.BoardCamera()->Owner().WorldPosition());
            middles +=
                Format("{0} {1}, ", std::round(middle.x * 10) / 10, std::round(middle.y * 10) / 10);
        });
    };
    for (const std::string_view level : {"Level 65", "Level 70", "Level 76"})
        RunCommands({std::string(level), "Levels.Play", "Middle"});
    EXPECT_EQ(middles, "3.5 2, 3.5 6, 3.5 5, ");
}

// With frames as short as a player's, buttons are still moving in when the board takes moves.
TEST_F(PlayedLevels, ClosedViewsCountAsAnswers) {
    options.step = 1 / 60.0;
    const struct {
        std::vector<std::string> commands;
        const char* attempt;
    } cases[] = {
        {{"Levels.Play", "Input.Press Pause", "Input.Press GiveUp", "Input.Press Abandon"},
         "number 1 board off ended Abandoned "},
        {{"Levels.Play", "Input.Press Pause", "View.Close"},
         "number 1 board on moves 9 paid 0 ended "},
        {{"Level 8", "Levels.Play", "Levels.Lose", "View.Close", "Input.Press Close"},
         "number 8 board off ended Failed LeftPreAttempt "},
        {{"Level 8", "Levels.Play", "View.Close"}, "number 8 board off ended Abandoned "},
    };
    for (const auto& [commands, attempt] : cases) EXPECT_EQ(Attempt(commands), attempt);
}

TEST_F(PlayedLevels, LevelsNeedALife) {
    options.facts = {{"clockAhead", "0"}};
    std::string lost;  // how often the level was lost, as the board counts it
    addCommands = [&lost](Commands& commands) {
        commands.Add("HowOften", "", [&lost] {
            const auto& board = *NodeTree::Current().Root().FindBelow<VisualBoard>();
            const auto* const help = board.GetGameBoard().DDA();
            lost += help ? std::to_string(help->LevelAttempts()) : "-";
        });
    };
    std::vector<std::string> giveUpFiveTimes{"Level 8"};
    for (int i = 0; i < 5; ++i)
        for (const char* const command : {"Levels.Play", "HowOften", "Input.Press Pause",
                                          "Input.Press GiveUp", "Input.Press Abandon"})
            giveUpFiveTimes.emplace_back(command);
    giveUpFiveTimes.insert(giveUpFiveTimes.end(), {"Levels.Play", "View.Stack"});
    EXPECT_EQ(RunCommands(giveUpFiveTimes), "Level 8 is next\nLivesView\nMainView\n");
    EXPECT_EQ(lost, "01234");
    EXPECT_EQ(RunCommands({"Levels.Win"}, 1),
              "No level is being played. Start one with Levels.Play\n");
}

// Leaves levels in all kinds of situations. No nodes or fibers may be left.
TEST_F(PlayedLevels, LeaveNothingBehind) {
    std::vector<std::string> left;
    done = [&] {
        const std::string fibers = StartedFibers();
        // Events are sent at their own times, so wait if one is being uploaded.
        if (fibers.find("AnalyticsUploads") != std::string::npos) return false;
        left.push_back(std::to_string(CountNodes(NodeTree::Current().Root())) + " " + fibers);
        return true;
    };
    const std::vector<std::string> giveUp{"Input.Press GiveUp", "Input.Press Abandon"};
    const std::vector<std::vector<std::string>> phases{
        {"Level 1", "Input.Press Play", "Wait 0.2", "Input.Key Escape"},  // while the board appears
        {"Level 9", "Levels.Play", "Board.Swipe 4 2 5 2", "Input.Press Pause"},
        {"Level 9", "Levels.Play", "Board.Detonate", "Wait 0.1", "Input.Press Pause"},
        {"Tutorials.Enable on", "Level 2", "Levels.Play", "Tutorials.Enable off",
         "Input.Press Pause"},  // during its tutorial
        {"Level 12", "Items.Give Inventory.BoosterClearSingle 1", "Levels.Play",
         "Input.Press BoosterClearSingle", "Input.Press Pause"},
        {"Level 8", "Levels.Play", "Levels.Lose", "Input.Press GoHome", "Input.Press GoHome",
         "Input.Press Close"},
        {"Level 1", "Levels.Play", "Levels.Win", "Input.Press GoHome", "Levels.Next"}};
    // The main screen's own tutorial would wait for the list of tasks.
    std::vector<std::string> commands{"Items.Give Inventory.Life 20",
                                      "Items.Give Inventory.star 150",
                                      "Tutorials.Enable on",
                                      "Tutorials.Follow",
                                      "Input.Press Close",
                                      "Tutorials.Enable off"};
    const auto add = [&](const std::vector<std::string>& more) {
        commands.insert(commands.end(), more.begin(), more.end());
    };
    constexpr std::size_t rounds = 3;
    for (std::size_t round = 0; round < rounds; ++round)
        for (const auto& phase : phases) {
            add(phase);
            if (phase.back().ends_with("Pause") || phase.back().ends_with("Escape")) add(giveUp);
            add({"Wait 1", "WaitUntilDone"});
        }
    RunCommands(commands);
    ASSERT_EQ(left.size(), rounds * phases.size());
    for (std::size_t i = phases.size() + 1; i < left.size(); ++i)
        EXPECT_EQ(left[i], left[phases.size()]) << i;
}

// Giving up costs a life, so the window's X first asks. Pressing it again closes the game, but the
// second click of a double click doesn't.
TEST_F(PlayedLevels, ClosingTheWindowInALevelAsksFirst) {
    EXPECT_EQ(
        RunCommands({"Level 12", "PressX", "Levels.Play", "PressX", "Wait 0.2", "PressX", "Wait 1",
                     "PressX", "Input.Press KeepPlaying", "Wait 1", "Input.Press Pause", "Wait 1",
                     "PressX", "Wait 1", "Input.Press Abandon", "Wait 9", "PressX"}),
        "Level 12 is next\ncloses\nstays\nstays\ncloses\nstays\n");
}

// Nobody is asked before they've paid. When the X is pressed again, the coins are still flying.
// With unlimited lives, the moves are all that can be lost.
TEST_F(PlayedLevels, ClosingTheWindowAsksOnceMovesArePaid) {
    for (const std::string lives : {"0", "3600"}) {
        options.dataFolder = folder / lives;
        const std::string told = RunCommands(
            {"Items.Give Inventory.Coin 900", "Items.Give LivesManager.UnlimitedLives " + lives,
             "Levels.Play", "Levels.Lose", "PressX", "Input.Press Continue", "Wait 0.3", "PressX",
             "Input.Press KeepPlaying", "Levels.Attempt"});
        EXPECT_TRUE(told.ends_with("closes\nstays\nnumber 1\nboard on\nmoves 14\npaid 1\nended\n"))
            << told;
    }
}

// The last goal is reached right before the X is pressed, or behind the question.
TEST_F(PlayedLevels, ClosingTheWindowKeepsAWonLevel) {
    const std::vector<std::string> ends[] = {
        {"Board.Take 4 3", "Wait 0.1", "PressX"},
        {"PressX", "Wait 1", "Board.Take 4 3", "Wait 0.1", "PressX"},
        {"PressX", "Wait 1", "Board.Take 4 3", "Wait 0.1", "Input.Press Abandon"}};
    for (const auto& end : ends) {
        std::vector<std::string> commands{"Level 7",        "Levels.Play",    "Board.Take 2 2",
                                          "Board.Take 3 2", "Board.Take 4 2", "Board.Take 5 2",
                                          "Board.Take 3 3"};
        commands.insert(commands.end(), end.begin(), end.end());
        commands.insert(commands.end(), {"Wait 0.6", "PressX"});
        const std::string told = RunCommands(commands);
        EXPECT_FALSE(told.contains("closes")) << "the game must already have closed by itself";
        EXPECT_EQ(Attempt({}), "number 8 board off ended ");
    }
    EXPECT_TRUE(RunCommands({"View.Texts Coins"}).ends_with(": 128\n"))
        << "3 times 20 for the level and 22 for the moves left, and 2 for power pieces";
}
