// An episode that is open for a while, and the magic that stays until a level is lost.
#include "game_run.h"
#include "liveops/specialepisodes/view/SpecialEpisodesViews.h"
#include "story/episodes/view/EpisodeInfoWidget.h"

namespace {

std::string WinAndGoHome(int times) {
    std::string visits = "Levels.Visit";
    for (int i = 0; i < times; ++i) visits += " won";
    return visits + ":home";
}
}  // namespace

struct SpecialEpisodesGameTest : GameTest {
    SpecialEpisodesGameTest() { FetchThemes(); }

    // Runs the commands once the player is in the episode. Returns everything that was printed.
    std::string RunInSpecialEpisode(std::vector<std::string> more) {
        std::vector<std::string> commands{"Level 50",
                                          "Service.Begin special-episodes 7200",
                                          home,
                                          "Input.Press Close",
                                          "Wait 1",
                                          "Episodes.Switch Lanterns",
                                          "Wait 1",
                                          "Cutscene.Skip",
                                          "Wait 3",
                                          "Input.Press Close",
                                          "Episodes.Print",
                                          "SpecialEpisodes.Print"};
        commands.insert(commands.end(), more.begin(), more.end());
        const std::string told = RunCommands(std::move(commands));
        EXPECT_TRUE(told.contains("Lanterns current here\n")) << told;
        EXPECT_TRUE(told.contains(" Lanterns\ntickets 3\nmissing 17\n")) << told;
        return told;
    }
};

// Won levels pay for all tasks of the episode. Then the player goes home, and may come back for a
// look.
TEST_F(SpecialEpisodesGameTest, ItsTasksArePaidWithTickets) {
    const std::string told = RunInSpecialEpisode(
        {"Tasks.Play", WinAndGoHome(12), "Tasks.Play", "Tasks.Play", "Tasks.Play", "Tasks.Play",
         "Tasks.Play", "Tasks.Print", "Input.Press CompleteEpisode/Card/Go", "Wait 3",
         "Episodes.Print", "Input.Press FeatureButton/Round", "Wait 3", "Episodes.Print"});
    EXPECT_TRUE(told.contains("done 6 of 6\n")) << told;
    EXPECT_TRUE(told.contains("Lanterns completed\nWrenna current here\n")) << told;
    EXPECT_TRUE(told.contains("Lanterns completed here\nWrenna current\n")) << told;
}

TEST_F(SpecialEpisodesGameTest, LevelsPromiseNoMoreTicketsThanTasksNeed) {
    const std::string play = "Input.Press Play", ticket = "Refused Input.Press Ticket";
    const std::string told = RunInSpecialEpisode(
        {play, ticket, "Input.Press MainPreGameView/Safe/Panel/Close",
         "Items.Give SpecialEpisodes.SpecialEpisodesCurrency 17", play, ticket});
    EXPECT_TRUE(
        told.ends_with("\"Ticket\" takes no touches now\n"
                       "Nothing that is shown is called \"Ticket\"\n"))
        << told;
}

// The player is led home and gets something for the tickets, even if the game wasn't running then.
TEST_F(SpecialEpisodesGameTest, EndOfTheEventLeadsThePlayerHome) {
    for (const std::string next : {home, "Restart"}) {
        options.dataFolder = folder / next;
        const std::string told = RunInSpecialEpisode(
            {"Clock.Forward 7300", next, "Wait 3", "View.Stack", "Input.Press TapArea", "Wait 5",
             "Episodes.Print", "SpecialEpisodes.Print", "Clock.Forward -7300"});
        EXPECT_TRUE(told.contains("missing 17\nRewardView\nMainView\n")) << told;
        EXPECT_TRUE(told.contains("Wrenna current here\nLanterns current\n")) << told;
        EXPECT_TRUE(told.contains("event none\ntickets 0\nmissing 0\n")) << told;
    }
}

// A link opens the intro again. If it was clicked twice, the second intro doesn't open inside the
// episode. The button at the side leads home.
TEST_F(SpecialEpisodesGameTest, PlayerCanEnterAndLeaveTheEpisode) {
    const std::string link = "Device.Message onOpenUrl harbour-tailor://special-episodes";
    const std::string told = RunCommands(
        {"Level 50", "Service.Begin special-episodes 7200", home, "Input.Press Close", home,
         "View.Stack", link, "View.Stack", link, "Input.Press Play", "Cutscene.Skip", "View.Stack",
         "Input.Press Close", "Episodes.Print", "Input.Press Return", "Episodes.Print"});
    EXPECT_TRUE(told.contains("\nMainView\nIntroView\nMainView\nChooseTaskView\nMainView\n"))
        << told;
    EXPECT_TRUE(told.contains("Lanterns current here\n")) << told;
    EXPECT_TRUE(told.contains("Wrenna current here\n")) << told;
}

TEST_F(SpecialEpisodesGameTest, DownloadProgressIsShownForMissingArchives) {
    done = [] {
        auto* const view = NodeTree::Current().Root().FindBelow<SpecialEpisodesDownloadingView>();
        return view && view->InfoWidget().State() == EpisodeVisualState::Go;
    };
    const std::string told = RunCommands(
        {"Level 50", "Service.Begin special-episodes 7200", home, "Content.Forget",
         "Service.Speed 1", "Input.Press Play", "View.Texts Fetching", "Service.Away on",
         "Service.Speed 0", "Service.Away off", "WaitUntilDone", "Refused Input.Press Go",
         "Input.Press Play", "Cutscene.Skip", "Input.Press Close", "Episodes.Print"});
    EXPECT_TRUE(told.contains("Fetching/Amount: Downloading the story 0.")) << told;
    EXPECT_TRUE(told.contains("\"Go\" takes no touches now\n"))
        << "another view must cover the button: " << told;
    EXPECT_TRUE(told.contains("Lanterns current here\n")) << told;
}

TEST_F(GameTest, ASuperMagicStaysUntilALevelIsLost) {
    const std::string told = RunCommands({"Level 41",
                                          "Service.Begin super-magic",
                                          home,
                                          "SuperMagic.Print",
                                          "Level 50",
                                          home,
                                          "View.Stack",
                                          "Input.Press Close",
                                          "Input.Press SuperMagicFeatureButton",
                                          "Input.Press Info",
                                          "View.Stack",
                                          "Input.Press Close",
                                          "Input.Press Close",
                                          WinAndGoHome(10),
                                          "SuperMagic.Print",
                                          "View.Stack",
                                          "Input.Press Close",
                                          "Restart",
                                          "SuperMagic.Print",
                                          "Levels.Visit lost:home",
                                          "SuperMagic.Print"});
    for (const char* const line :
         {"super-magic preview 0 10\n", "SuperMagicIntroView\nMainView\n",
          "SuperMagicInfoView\nSuperMagicIntroView\nMainView\n",
          "super-magic held 10 10\nSuperMagicItemActivatedView\nMainView\nsuper-magic held 10 10\n",
          "super-magic collecting 0 10\n"})
        EXPECT_TRUE(told.contains(line)) << line << told;
}
