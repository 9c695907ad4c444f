#include "foundation/files/file_system.h"
#include "game_run.h"

using LessonsTest = GameTest;

TEST_F(LessonsTest, MainScreenTutorialRepeatsUntilCompleted) {
    const std::string noLevel = "level none\ncells all\n";
    EXPECT_EQ(RunCommands({"Tutorials.Print"}), "view none\ndone none\n" + noLevel);
    for (int start = 0; start < 2; ++start)
        EXPECT_EQ(RunCommands({"Tutorials.Enable on", "Tutorials.Print"}),
                  "view FirstLevel Play\ndone none\n" + noLevel);
    EXPECT_EQ(RunCommands({"Tutorials.Enable on", "Tutorials.Follow"}),
              "Play pressed MainView/Safe/Way/Play\n");
    EXPECT_EQ(RunCommands({"Tutorials.Enable on", "Tutorials.Print"}),
              "view none\ndone FirstLevel\n" + noLevel);
    EXPECT_EQ(RunCommands({"Tutorials.Follow"}, 1), "No tutorial is running\n");
}

TEST_F(LessonsTest, TutorialShowsTheFirstAffordableTask) {
    const std::string button = "MainView/Safe/TaskButton";
    EXPECT_EQ(RunCommands({"View.Texts TaskButton", "Items.Give Inventory.star 150",
                           "View.Texts TaskButton", "Tutorials.Enable on", "Refused Tasks.Play",
                           "Tutorials.Follow", "View.Stack"}),
              button +
                  "/Badge/Count/Label: 1\nA tutorial must be completed first. Use "
                  "Tutorials.Follow\nChoose pressed " +
                  button + "\nChooseTaskView\nMainView\n");
    EXPECT_EQ(RunCommands({"Tutorials.Enable on", "Tutorials.Print"}).find("view FirstTask"),
              std::string::npos);
}

// Players who open the list of tasks right after their first win don't need the tutorial.
TEST_F(LessonsTest, TaskTutorialIsSkippedOnceTasksWereOpened) {
    EXPECT_EQ(RunCommands({"Levels.Play", "Levels.Win", "Wait 3", "Tutorials.Enable on",
                           "Input.Press GoToTasks", "Wait 4", "View.Stack"}),
              "ChooseTaskView\nMainView\n");
}

// After a win, players read about the streak on the way to the next level. If they go home instead,
// they read about it before they start that level.
TEST_F(LessonsTest, WinStreakIsExplainedWhenItsBarFirstAppears) {
    const std::vector<std::string> look{"Tutorials.Enable on", "Level 10", "Input.Press Play",
                                        "Wait 2", "View.Stack"};
    const std::string before = "Level 10 is next\n", view = "MainPreGameView\nMainView\n";
    auto close = look;
    close.insert(close.end(), {"Input.Press WinStreakInfoView/Safe/Panel/Close", "Wait 1"});
    EXPECT_EQ(RunCommands(close), before + "WinStreakInfoView\n" + view);
    EXPECT_EQ(RunCommands(look), before + view);
    options.dataFolder = folder / "curious";
    EXPECT_EQ(RunCommands({"Tutorials.Enable on", "Level 10", "Input.Press Play", "Wait 0.4",
                           "Input.Press Streak", "Wait 2", "View.Stack"}),
              before + "WinStreakInfoView\n" + view)
        << "players who press the streak's button only read it once";
}

// Each tutorial waits for its moment, and is only shown once. The service can hold one back.
TEST_F(LessonsTest, LaterTutorialsAppearOneByOne) {
    const std::string on = "Tutorials.Enable on", follow = "Tutorials.Follow", use = "Lives.Use",
                      holdBack = "Configuration.Set ViewTutorialsConfiguration ";
    const auto told = RunCases(
        {{on, follow},
         {holdBack + R"({"BlacklistedTutorials": ["BackStage"]})", "Level 55", on, follow},
         {holdBack + R"({"BlacklistedTutorials": []})", on, follow},
         {"CollectionEvents.Begin", on, follow},
         {use, use, use, use, "Input.Press Play", "Wait 1", on, follow, "Tutorials.Print"}});
    EXPECT_EQ(told[1], "Level 55 is next\nPay pressed TutorialOverlayView/HardLevel\n");
    EXPECT_EQ(told[2], "Visit pressed MainView/Safe/Ways/BackStageButton/Open\n");
    EXPECT_EQ(told[3], "Look pressed TutorialOverlayView/CollectionEvent\n");
    EXPECT_EQ(told[4],
              "Watch pressed TutorialOverlayView/FreeCup\nview none\n"
              "done FirstLevel HardLevel BackStage CollectionEvent FreeCup\n"
              "level none\ncells all\n");
}

// These tutorials teach a move, a booster with a target, and one without. Then the player is free
// to play.
TEST_F(LessonsTest, LevelTutorialsEndWithTheTaughtMove) {
    const std::pair<std::vector<std::string>, const char*> lessons[] = {
        {{"Level 2", "Tutorials.Enable on", "Input.Press Play"}, "TutorialStepTapPiece 4 0\n"},
        {{"Level 11", "Input.Press Play", "Wait 1", "Tutorials.Enable on", "Input.Press Start"},
         "TutorialStepBooster BoosterClearSingle 1 1\n"},
        {{"Level 23", "Input.Press Play", "Wait 1", "Tutorials.Enable on", "Input.Press Start"},
         "TutorialStepBooster BoosterShuffle\n"}};
    std::vector<std::vector<std::string>> commands;
    for (const auto& [begin, last] : lessons) {
        commands.push_back(begin);
        commands.back().insert(commands.back().end(),
                               {"Wait 2", "Tutorials.Follow", "Tutorials.Enable off",
                                "Tutorials.Print", "View.Stack"});
    }
    const std::vector<std::string> told = RunCases(commands);
    for (std::size_t i = 0; i < told.size(); ++i)
        for (const char* const line : {lessons[i].second, "level none\ncells all\nGameView\n"})
            EXPECT_TRUE(told[i].contains(line)) << line << told[i];
}

TEST_F(LessonsTest, DontWaitForTheWaterToSettle) {
    options.step = 0.0167;
    const std::string told =
        RunCommands({"Tutorials.Enable on", "Level 88", "Levels.Play", "Wait 3", "Board.Pull 2 2 1",
                     "Tutorials.Follow", "Board.Print"});
    EXPECT_TRUE(told.contains(" unstable, ")) << told;
}

TEST_F(LessonsTest, ContinueWhileAScrollingBoardMustBeCleared) {
    std::string level =
        FileSystem::ReadAllText(SOURCE_FOLDER "/content/levels/main/the-machine-runs.json").value();
    const std::pair<std::string_view, std::string_view> changes[] = {
        {R"("pg": 13, "c": 1}, {"id": "n", "pg": 13, "c": 4})", R"("pg": 1, "c": 1})"},
        {R"("dir": 0)", R"("dir": 0, "wc": true, "wh": 1)"},
        {R"("steps": [)", R"("steps": [{"_type_": "TutorialStepSwap", "txt": "Swap"},
                                       {"_type_": "TutorialStepSwap", "txt": "Again"},)"}};
    for (const auto& [from, to] : changes) level.replace(level.find(from), from.size(), to);
    const std::string file = folder / "belt.json";
    ASSERT_TRUE(FileSystem::WriteAllBytes(file, level));
    const std::string told = RunCommands({"Board.Load " + file + " 3 on on on on on", "Wait 3",
                                          "Board.Swipe 7 2 7 3", "Wait 3", "Tutorials.Print"});
    EXPECT_TRUE(told.contains("level 2 of 3\n")) << told;
}
