#include "foundation/files/file_system.h"
#include "game_run.h"

// The patchwork's pictures must be downloaded. "Minigames.Play" waits for that, however slow the
// machine is.
struct PatchworkTest : GameTest {
    PatchworkTest() { FetchThemes(); }
};

namespace {
bool Tells(const std::string& text, const char* part) { return text.find(part) != text.npos; }

constexpr const char* small =
    "{ layers: [[[0, 0, \"dots\"], [1, 0, \"dots\"], [2, 0, \"dots\", { frozen: 3 }],"
    " [0, 2, \"fish\"], [1, 2, \"fish\"], [2, 2, \"fish\"]]] }";
}  // namespace

TEST_F(PatchworkTest, PatchworkCanBePlayedFromTheMainScreen) {
    const std::string level = folder / "small.json";
    (void)FileSystem::WriteAllBytes(level, small);
    const auto told = RunCases({
        {"Minigames.Play TileMatch 2", "Input.Press Quit", "Input.Press Minigames",
         "Input.Press TileMatch", "Input.Press Start", "Tiles.Solve", "Tiles.Print",
         "Minigames.GetLevel TileMatch", "Input.Press Continue", "View.Texts Start",
         "Input.Press Level1", "Tiles.Solve", "Input.Press Continue", "Input.Key Escape",
         "Input.Key Escape", "MainFlow.Print", "Minigames.GetLevel TileMatch"},
        {"Tiles.Load " + level, "Tiles.Take 0 0", "Tiles.Print", "Input.Press Undo", "Wait 1",
         "Tiles.Print", "Input.Press Undo", "View.Texts Toasts", "Minigames.Lose",
         "Input.Press Continue", "Minigames.GetLevel TileMatch"},
        {"Minigames.Play TileMatch 2", "Input.Press Quit", "Minigames.Level TileMatch 11",
         "Input.Press Minigames", "Input.Press TileMatch", "View.Texts Complete",
         "Input.Press Close", "Input.Press Close", "MainFlow.Print"},
        // Cloths that are basted together, tied up or in drawers, a longer tray, and boosters.
        {"Minigames.Play TileMatch 10", "Input.Press Undo", "Input.Press Slot",
         "Input.Press Shuffle", "Wait 2", "Input.Press Magic", "Wait 2", "Input.Press Magic",
         "Wait 2", "Refused Input.Press Magic", "View.Texts Boosters", "Tiles.Solve",
         "Tiles.Print"},
        {"Minigames.Play TileMatch 5", "Wait 1", "View.Texts Lessons", "Tiles.Take 0 2", "Wait 1",
         "View.Texts Lessons", "Tiles.Solve", "Tiles.Print"},
    });
    EXPECT_TRUE(Tells(told[3], "state won\ntray - - - - - - - -\n")) << told[3];
    for (const char* const uses : {"Undo/Uses/Label: 2\n", "Shuffle/Uses/Label: 1\n",
                                   "Magic/Uses/Label: 0\n", "Slot/Uses/Label: 0\n"})
        EXPECT_TRUE(Tells(told[3], uses)) << "what is refused doesn't count: " << told[3];
    EXPECT_TRUE(Tells(told[4], "state won\ntray - - - - - - -\n")) << told[4];
    const std::size_t lesson = told[4].find("Words: A string comes off");
    EXPECT_TRUE(lesson != told[4].npos && told[4].rfind("Words: A string comes off") == lesson)
        << "the text must disappear when the first cloth is taken: " << told[4];
    EXPECT_TRUE(Tells(told[0], "state won\ntray - - - - - - -\n")) << told[0];
    EXPECT_TRUE(Tells(told[0], "current level:2\n"))
        << "the win must count before the player goes on";
    EXPECT_TRUE(Tells(told[0], "screen mine\n")) << told[0];
    EXPECT_TRUE(told[0].ends_with("current level:2\n"))
        << "winning a level again must not unlock another one";
    EXPECT_TRUE(Tells(told[1], "tray dots - - - - - -\ntile 1 0 dots free\ntile 2 0 dots held\n"))
        << told[1];
    EXPECT_TRUE(Tells(told[1], "tray - - - - - - -\ntile 0 0 dots free\n")) << told[1];
    EXPECT_TRUE(Tells(told[1], "There's nothing to put back.\n")) << told[1];
    EXPECT_TRUE(told[1].ends_with("current level:2\n")) << told[1];
    EXPECT_TRUE(Tells(told[2], "The whole chest")) << told[2];
    EXPECT_TRUE(Tells(told[2], "screen mine\n")) << told[2];
}

TEST_F(PatchworkTest, RefusedPatchworkCommandsSayWhy) {
    const std::string level = folder / "small.json", wrong = folder / "wrong.json",
                      lost = folder / "lost.json";
    (void)FileSystem::WriteAllBytes(level, small);
    (void)FileSystem::WriteAllBytes(wrong, "{ layers: [[[0, 0, \"dots\"]]] }");
    (void)FileSystem::WriteAllBytes(
        lost,
        "{ layers: [[[0, 0, \"dots\", { frozen: 3 }], [1, 0, \"dots\", { frozen: 3 }],"
        " [2, 0, \"dots\", { frozen: 3 }]]] }");
    EXPECT_EQ(
        Refusals({"Tiles.Print", "Tiles.Take 0 0", "Tiles.Solve", "Tiles.Load " + wrong,
                  "Tiles.Load " + lost, "Tiles.Load " + level, "Tiles.Take 5 5", "Tiles.Take 2 0",
                  "Tiles.Sounds loop Clack"}),
        "No level with cloths has been played yet\n"
        "No level with cloths is being played\n"
        "No level with cloths is being played\n" +
            wrong +
            ", line 1, column 1: cloths with the pattern \"dots\": 1, where a multiple of three is "
            "expected\n" +
            lost + ": no way to win was found\n" + "\"Tiles.Load " + level +
            "\" was carried out\n"
            "No cloth is free at 5 5\n"
            "The cloth at 2 0 can't be taken yet\n"
            "Data assets does not contain: Clack\n");
}

TEST_F(PatchworkTest, LastClothIsShownBeforeTheGameEnds) {
    options.step = 0.0167;
    std::vector<std::string> commands{"Minigames.Play TileMatch 1"};
    for (const char* const cloth :
         {"0.5 2.5", "1.5 2.5", "2.5 2.5", "0.5 1.5", "2.5 1.5", "0 2", "3 3"})
        commands.push_back(std::string("Tiles.Take ") + cloth);
    commands.insert(commands.end(), {"Wait 0", "View.Stack", "View.Stack"});
    EXPECT_EQ(RunCommands(commands),
              "TileMatchGameView\nMainView\nTileMatchGameLose\nTileMatchGameView\nMainView\n");
}

TEST_F(PatchworkTest, ManyLevelsLeaveNothingBehind) {
    std::vector<std::string> seen;
    addCommands = [&](Commands& commands) {
        commands.Add("Remember", "", [&] {
            seen.push_back(std::to_string(CountNodes(NodeTree::Current().Root())) + "\n" +
                           StartedFibers());
        });
    };
    std::vector<std::string> commands;
    for (int i = 0; i < 20; ++i) {
        commands.insert(commands.end(), {"Minigames.Play TileMatch 1", "Tiles.Solve",
                                         "Input.Press Continue", "Wait 2"});
        if (i == 4 || i == 19) commands.emplace_back("Remember");
    }
    RunCommands(commands);
    ASSERT_EQ(seen.size(), 2u);
    EXPECT_EQ(seen[0], seen[1]);
}
