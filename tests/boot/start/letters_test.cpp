#include "game_run.h"

// Letters, and what scenes leave behind when the game restarts during them.
struct LettersTest : GameTest {};

TEST_F(LettersTest, PayOnceWheneverTheGameEnds) {
    const std::string waits = "note letter-wrenna queued\nnote letter-brenwyn -\n",
                      isRead = "note letter-wrenna shown\nnote letter-brenwyn -\n";
    RunCommands({"Notes.Queue letter-wrenna", "Placement.Run Notes"});
    EXPECT_EQ(RunCommands({"Notes.Print", "Input.Key Escape", "Notes.Print"}), waits + isRead)
        << "it opens by itself";
    const std::string owned = RunCommands({"Placement.Run Notes", "View.Stack", "Items.Print"});
    EXPECT_TRUE(owned.starts_with("It has nothing to show now\nMainView\n")) << owned;
    EXPECT_TRUE(owned.contains("Inventory.BoosterMagic 2\n")) << owned;
    EXPECT_TRUE(RunCommands({"Notes.Queue letter-wrenna"}, 1).contains("already been collected"));
}

TEST_F(LettersTest, ComeHalfwayThroughTheNextChapter) {
    std::vector<std::string> commands{"EpisodeProgression.Set 1", "Episodes.Switch Brenwyn",
                                      "Cutscene.Skip", "View.Close",
                                      "Items.Give Inventory.star 9000"};
    commands.insert(commands.end(), 3, "Tasks.Play");
    commands.insert(commands.end(), {"Notes.Print", "Tasks.Play", "Notes.Print"});
    EXPECT_EQ(RunCommands(commands),
              "note letter-wrenna -\nnote letter-brenwyn -\n"
              "note letter-wrenna queued\nnote letter-brenwyn -\n");
}

TEST_F(LettersTest, NothingOfASceneOutlivesARestart) {
    for (const std::string& told : RunCases({
             {"Cutscene.Begin Wrenna/door", "Input.Press Continue", "Restart", "View.Stack",
              "Spin.Print"},
             {"Cutscene.Begin Wrenna/orders", "Cutscene.Skip", "Restart", "View.Stack",
              "Spin.Print"},
             {"Cutscene.Begin Wrenna/hair", "Cutscene.Skip", "Input.Drag Turn 300 0", "Restart",
              "View.Stack", "Spin.Print"},
             {"Cutscene.Begin Wrenna/lamp", "Input.Press Continue", "Restart", "View.Stack",
              "Spin.Print"},
             {"Video.Play feast Subtitles/Feast", "Restart", "View.Stack", "Spin.Print"},
         }))
        EXPECT_EQ(told, "MainView\n");
}
