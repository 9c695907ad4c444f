#include "engine/draw/cameras/ambient_light.h"
#include "engine/solids/world.h"
#include "foundation/files/file_system.h"
#include "game_run.h"
#include "minigames/slots/view/MainProgressionMinigamePlayButton.h"

using MinigamesTest = GameTest;

namespace {
bool Has(const std::string& text, const char* part) { return text.find(part) != text.npos; }
}  // namespace

TEST_F(MinigamesTest, PinGameCanBePlayedFromTheMainScreen) {
    const auto told = RunCases({
        {"Input.Press Minigames", "Input.Press PullThePin", "Input.Press Start", "Pins.Pull plug",
         "Pins.Print", "Minigames.Print", "Input.Press Continue", "View.Texts", "Input.Key Escape",
         "Input.Key Escape", "MainFlow.Print"},
        {"Input.Press Minigames", "Input.Press PullThePin", "Input.Press Start", "Pins.Pull top",
         "Input.Press Retry", "Pins.Print", "Input.Press Restart", "Pins.Pull slide",
         "Pins.Pull top", "Input.Press Continue", "Input.Press Close", "Input.Press Close",
         "Minigames.GetLevel PullThePin"},
        {"Minigames.Play PullThePin 4", "Input.Press Quit", "MainFlow.Print",
         "Minigames.GetLevel PullThePin"},
        {"Configuration.Set MinigamesLevelRequirements {\"MinigameRequirements\": [{\"gameId\": "
         "\"PullThePin\", \"MainProgressionRequirements\": [{\"MinigameLevelNumber\": 3, "
         "\"MainProgressionToReach\": 5}]}]}",
         "Input.Press Minigames", "Input.Press PullThePin", "Input.Press Start", "View.Texts",
         "Input.Press Play", "Levels.Attempt"},
    });
    EXPECT_TRUE(Has(told[0], "state won\nin 3 of 3\npin plug pulled\nleft Coal 0\n")) << told[0];
    EXPECT_TRUE(Has(told[0], "PullThePin 2 10 here\n")) << "a win counts before the player goes on";
    EXPECT_TRUE(Has(told[0], "Level: Level 2\n")) << told[0];
    EXPECT_TRUE(Has(told[0], "screen mine\ninput on\n")) << told[0];
    EXPECT_TRUE(Has(told[1], "state playing\nin 0 of 3\npin slide in\npin top in\n")) << told[1];
    EXPECT_TRUE(Has(told[1], "current level:3\n")) << told[1];
    EXPECT_TRUE(Has(told[2], "screen mine\n") && Has(told[2], "current level:3\n")) << told[2];
    EXPECT_TRUE(Has(told[3], "Reach level 5 for more levels\n")) << told[3];
    EXPECT_TRUE(Has(told[3], "number 1\nboard on\n")) << told[3];
}

TEST_F(MinigamesTest, RefusedMinigameCommandsSayWhy) {
    const std::string level = folder / "level.json", wide = folder / "wide.json";
    (void)FileSystem::WriteAllBytes(
        level,
        "{\n  coal: [{ at: [0, 0] }],\n  lesson: \"nobody\",\n  stoves: [{ at: [0, -6] }] }");
    (void)FileSystem::WriteAllBytes(
        wide,
        "{ pins: { far: [0, 0, 19, 0] }, coal: [{ at: [0, 1] }], stoves: [{ at: [0, -6] }] }");
    EXPECT_EQ(
        Refusals({"Minigames.Play Chess", "Minigames.Play PullThePin 11",
                  "Minigames.GetLevel Chess", "Minigames.Win", "Pins.Print", "Pins.Pull top",
                  "Pins.Load " + level, "Pins.Load " + wide, "Pins.Pull far",
                  "Minigames.Play PullThePin", "Input.Press Quit", "Levels.Play",
                  "Minigames.Play PullThePin"}),
        "No minigame with id Chess found\n"
        "The level of PullThePin must be from 1 to 10\n"
        "No minigame with id Chess found\n"
        "No level of a minigame is being played\n"
        "No level with pins has been played yet\n"
        "No level with pins is being played\n" +
            level +
            ", line 1, column 1: the lesson points at the pin \"nobody\", which doesn't exist\n" +
            "\"Pins.Load " + wide + "\" was carried out\nThe pin \"far\" can't be reached\n" +
            "Minigames can only be started from the main screen\n"
            "\"Input.Press Quit\" was carried out\n"
            "\"Levels.Play\" was carried out\n"
            "Minigames can only be started from the main screen\n");
}

// The play button itself turns into a minigame. It pays once, and then the level follows.
TEST_F(MinigamesTest, MinigameBetweenLevelsPaysOnce) {
    const auto told = RunCases({
        {"Level 31", "Levels.Next", "Minigames.Slots on", "Input.Press MinigamePlay",
         "Input.Press Close", "Input.Press MinigamePlay", "Input.Press Play", "Input.Press Quit",
         "Levels.Next", "Input.Press MinigamePlay", "Input.Press Play", "Minigames.Win", "Restart",
         "View.Texts Coins", "View.Texts Stars", "Minigames.Slots on", "Levels.Next",
         "Input.Press Play", "Levels.Attempt"},
        {"Minigames.Slots on", "Level 71", "Input.Press MinigamePlay", "View.Texts Pays",
         "Input.Press Skip", "Wait 0.1", "Levels.Next"},  // its view is still closing
        {"Minigames.Slots on", "Level 30", "Levels.Visit won", "Refused Levels.Play",
         "Levels.Next"},
        {"Minigames.Slots on", "Level 71", "Minigames.Level PullThePin 11", "Input.Press Play",
         "View.Stack"},  // all of its levels have been played elsewhere
        {"Minigames.Slots on", "Level 31", "Minigames.Level PullThePin 9", "Input.Press Minigames",
         "Input.Press PullThePin", "Input.Press Start", "View.Texts Reason"},
    });
    const std::string level =
        "number 31\nindex 30\nfile wobbling-jelly\ntrack main\n"
        "context main.normal.normal\n";
    EXPECT_TRUE(told[0].starts_with("Level 31 is next\n" + level + "minigame PullThePin 1\n" +
                                    level +
                                    "MainView/Safe/Counters/Coins/Amount: 20\n"
                                    "MainView/Safe/Counters/Stars/Amount: 300\n" +
                                    level + "number 31\nboard off\n"))
        << told[0];
    EXPECT_TRUE(Has(told[1], "Pays/Stars/Amount: 300\n") && Has(told[1], "Coins/Amount: 20\n"))
        << "players must see what they skip: " << told[1];
    EXPECT_TRUE(Has(told[1], "Amount: 20\nnumber 71\n")) << told[1];
    EXPECT_TRUE(Has(told[2],
                    "decision home\nA minigame must be played before the next level. Start it with "
                    "\"Input.Press "
                    "MinigamePlay\"\nminigame PullThePin 2\nnumber 31\n"))
        << told[2];
    EXPECT_TRUE(Has(told[3], "MainPreGameView\n")) << told[3];
    EXPECT_TRUE(Has(told[4], "Reach level 32 for more levels\n"))
        << "players who play ahead must not miss the reward: " << told[4];
}

TEST_F(MinigamesTest, DoubleTapStartsASingleMinigame) {
    addCommands = [](Commands& commands) {
        commands.Add("TapTwice", "", [] {
            Node& button =
                NodeTree::Current().Root().FindBelow<MainProgressionMinigamePlayButton>()->Owner();
            button.Call("InvokeClicked");
            button.Call("InvokeClicked");
        });
    };
    const std::string told =
        RunCommands({"Minigames.Slots on", "Level 31", "TapTwice", "Input.Press Play",
                     "Minigames.Win", "Input.Press TapArea", "View.Texts Stars", "Levels.Next"});
    EXPECT_TRUE(Has(told, "Stars/Amount: 300\nnumber 31\n")) << told;
}

// If the first minigame doesn't exist, the scene plays the second one, and then goes on. In runs
// with commands, minigames are skipped until slots are switched on.
TEST_F(MinigamesTest, PlayWithinAScene) {
    const std::string scene = folder / "scene.json";
    (void)FileSystem::WriteAllBytes(scene, R"({ groups: [{ actions: [
        { _type_: "PlayMinigame", gameId: "Nobody", gameId2: "PullThePin", levelIndex: 1 },
        { _type_: "dialog", m: "So that was that" } ] }] })");
    const std::string told = RunCommands(
        {"Cutscene.Begin " + scene, "View.Texts Speech", "Input.Press Continue",
         "Minigames.Slots on", "Cutscene.Begin " + scene, "Pins.Print", "Minigames.Win",
         "Input.Press TapArea", "View.Texts Speech", "Input.Press Continue", "MainFlow.Print",
         "View.Texts Stars", "Cutscene.Begin " + scene, "Input.Key Escape", "View.Texts Speech"});
    EXPECT_TRUE(
        told.ends_with("Stars/Amount: 300\nDialogView/Safe/Strip/Speech: So that was that\n"))
        << "there is always a way out: " << told;
    EXPECT_TRUE(Has(told, "that\nstate playing\nin 0 of 3\n")) << told;
    EXPECT_TRUE(Has(told, "left BurningCoal 0\nDialogView/Safe/Strip/Speech: So that")) << told;
    EXPECT_TRUE(Has(told, "screen mine\ninput on\nresumed 1\n")) << told;
    EXPECT_TRUE(Has(told, "Stars/Amount: 300\n")) << told;
}

// If the game ends during the scene, the player sees it again, but isn't paid again.
TEST_F(MinigamesTest, RestartedScenePaysOnce) {
    std::vector<std::string> commands;
    for (int i = 0; i < 2; ++i)
        commands.insert(commands.end(),
                        {"Minigames.Slots on", "Cutscene.Begin Wrenna/trunk",
                         "Input.Press Continue", "Input.Press Continue", "Input.Press Continue",
                         "Heap.Solve", "Restart", "View.Texts Stars"});
    const std::string told = RunCommands(commands);
    const char* const paid = "won -\nMainView/Safe/Counters/Stars/Amount: 300\n";
    EXPECT_EQ(told, std::string(paid) + paid);
}

TEST_F(MinigamesTest, HeapGameCanBePlayedFromTheMainScreen) {
    const auto told = RunCases({
        {"Input.Press Minigames", "Input.Press TripleMatch", "Input.Press Start",
         "Input.Press GoalsStep", "Wait 0.5", "Heap.Tap spool", "Wait 0.5", "Heap.Tap spool",
         "Heap.Print", "Heap.Solve", "Input.Press Continue", "View.Texts"},
        {"Minigames.Play TripleMatch 5", "Heap.Solve 9", "View.Texts", "Input.Press Retry",
         "Heap.Tap cup", "Input.Press Pause", "Input.Press Resume", "Input.Key Escape",
         "Input.Key Escape", "Heap.Tap cup", "Input.Press Pause", "Input.Press Quit",
         "MainFlow.Print"},
        {"Minigames.Level TripleMatch 4", "Input.Press Minigames", "Input.Press TripleMatch",
         "Input.Press Start", "View.Texts Reason", "Input.Press Play", "Levels.Attempt"},
    });
    EXPECT_TRUE(Has(told[0],
                    "state playing\ntime -\ngoal spool 1\ngoal wool 3\n"
                    "tray spool spool - - - - -\nheap spool 1\nheap wool 3\nheap lemon 3\n"
                    "won -\n"))
        << "a tap that the tutorial asks for also closes its message: " << told[0];
    EXPECT_TRUE(Has(told[0], "Level: Level 2\n")) << told[0];
    EXPECT_TRUE(Has(told[1], "late 0\n") && Has(told[1], "Ribbon/Title: Time's up!\n")) << told[1];
    EXPECT_TRUE(Has(told[1], "screen mine\ninput on\n")) << told[1];
    EXPECT_TRUE(Has(told[2], "Reach level 45 for more levels\n")) << told[2];
    EXPECT_TRUE(Has(told[2], "number 1\nboard on\n")) << told[2];
}

TEST_F(MinigamesTest, RefusedHeapCommandsSayWhy) {
    const std::string level = folder / "level.json";
    (void)FileSystem::WriteAllBytes(level, "{ goals: { spoon: 1 } }");
    EXPECT_EQ(Refusals({"Heap.Print", "Heap.Tap wool", "Heap.Solve", "Heap.Load " + level,
                        "Minigames.Play TripleMatch 4", "Heap.Tap bell"}),
              "No heap has been played yet\n"
              "No heap is being played\n"
              "No heap is being played\n" +
                  level +
                  ", line 1, column 1: there is no thing \"spoon\"\n"
                  "\"Minigames.Play TripleMatch 4\" was carried out\n"
                  "There is no \"bell\" that a finger can reach\n");
}

// Even if the game restarts while the heap is open.
TEST_F(MinigamesTest, AHeapLeavesLightAndGravityAsTheyWere) {
    const auto usual = std::pair(solids::defaultGravity = {0, -9.81f, 0}, ambientLight = {});
    std::vector<std::pair<Vector3, Colour>> seen;
    addCommands = [&](Commands& commands) {
        commands.Add("Remember", "",
                     [&] { seen.emplace_back(solids::defaultGravity, ambientLight); });
    };
    RunCommands({"Minigames.Play TripleMatch 4", "Remember", "Restart", "Remember",
                 "Minigames.Play TripleMatch 4", "Input.Press Pause", "Input.Press Quit",
                 "Remember"});
    ASSERT_EQ(seen.size(), 3u);
    EXPECT_NE(seen[0], usual);
    EXPECT_EQ(seen[1], usual);
    EXPECT_EQ(seen[2], usual);
}

TEST_F(MinigamesTest, ManyVisitsLeaveNothingBehind) {
    std::vector<std::string> seen;
    addCommands = [&](Commands& commands) {
        commands.Add("Remember", "", [&] {
            seen.push_back(std::to_string(CountNodes(NodeTree::Current().Root())) + "\n" +
                           StartedFibers());
        });
    };
    std::vector<std::string> commands{"Minigames.Slots on", "Level 31"};
    for (int i = 0; i < 12; ++i) {
        commands.insert(commands.end(),
                        {"Input.Press MinigamePlay", "Input.Press Close",
                         "Minigames.Play PullThePin 2", "Pins.Pull top", "Input.Press Retry",
                         "Input.Press Quit", "Wait 2", "Minigames.Play TripleMatch 4",
                         "Heap.Tap spool", "Input.Press Pause", "Input.Press Quit", "Wait 2"});
        if (i == 4 || i == 11) commands.emplace_back("Remember");
    }
    RunCommands(commands);
    ASSERT_EQ(seen.size(), 2u);
    EXPECT_EQ(seen[0], seen[1]);
}
