#include "game_run.h"

namespace {
struct StoryJumpsTest : GameTest {};
}  // namespace

TEST_F(StoryJumpsTest, ReachAnyTaskAndSurviveARestart) {
    const std::string told =
        RunCommands({"Tasks.Jump", "Tasks.Jump floor", "Tasks.Graph", "Input.Press Graph/lamp",
                     "Tasks.Print", "Episodes.Print"});
    EXPECT_NE(told.find("done 5 of 20\n"), told.npos) << told;
    EXPECT_NE(told.find("task lamp open 300\n"), told.npos) << told;
    EXPECT_NE(told.find("Wrenna current here\n"), told.npos) << told;
    EXPECT_EQ(RunCommands({"Tasks.Jump moon"}, 1), "There is no task \"moon\" in Wrenna\n");
    EXPECT_EQ(RunCommands({"Tasks.Print", "Episodes.Print"}), told) << "after a restart";

    // The last task is at the quay, and an automatic one plays by itself.
    const std::string quay = RunCommands({"Tasks.Jump opening", "Locations.Print"});
    EXPECT_NE(quay, RunCommands({"Tasks.Jump arrival", "Locations.Print"}));
    const std::string begun = RunCommands({"Tasks.Print"});
    EXPECT_NE(begun.find("task arrival done auto\ntask shutters open"), begun.npos) << begun;
}

TEST_F(StoryJumpsTest, GoThroughWholeEpisodes) {
    const std::string told =
        RunCommands({"EpisodeProgression.Set 1", "Episodes.Print", "EndOfContent.ShowInfo",
                     "EpisodeProgression.Set 3", "Input.Press TaskButton", "View.Stack",
                     "Input.Press Close", "Accessory.SetAmountForAll 0", "Input.Press TaskButton",
                     "View.Stack", "Input.Press Accept", "Levels.Attempt", "Restart",
                     "EpisodeProgression.Set 0", "Episodes.Print"});
    EXPECT_NE(told.find("\nChooseTaskView\nMainView\nEndOfContentNotificationView\nMainView\n"
                        "number 1\nboard on\n"),
              told.npos)
        << "the list opens as long as there is something to wear; after that, the player goes on "
           "with levels\n"
        << told;
    EXPECT_NE(told.find("Wrenna completed here\nBrenwyn startable\n"), told.npos) << told;
    EXPECT_NE(told.find("totalCompletedCost: 7350 \nneededStoryCurrency: 9150 \n"), told.npos)
        << told;
    EXPECT_NE(told.find("\nBrenwyn locked\n"), told.npos) << told;
}

// With enough stars, players can finish the episode in one evening, and it's still finished the
// next day.
TEST_F(StoryJumpsTest, LastEpisodeCanBeFinished) {
    std::vector<std::string> commands{"EpisodeProgression.Set 2", "Episodes.Switch Hobbe",
                                      "Cutscene.Skip", "Items.Give Inventory.star 5250"};
    commands.insert(commands.end(), 8, "Tasks.Play");
    commands.insert(commands.end(), {"Wait 12", "View.Stack", "View.Events"});
    const std::string end = RunCommands(commands);
    EXPECT_TRUE(
        end.starts_with("EndOfContentNotificationView\nMainView\n"
                        "ViewDidShow:EndOfContentNotificationView\n"
                        "ViewWillShow:EndOfContentNotificationView\n"
                        "ViewDidHide:ChooseTaskView\n"))
        << "the list with the last presents comes first: " << end;
    const std::string told = RunCommands({"Tasks.Print", "Items.Print", "Cutscene.Stage"});
    EXPECT_TRUE(told.contains("done 8 of 8\n")) << told;
    EXPECT_TRUE(told.contains("Inventory.star 0\n")) << told;
    EXPECT_TRUE(told.contains("person Hobbe 0.00 1.00 180\n")) << "Hobbe must be at the helm\n"
                                                               << told;
}
