#include "../../foundation/log/recorded_log.h"
#include "engine/canvas/button.h"
#include "game_run.h"

#include <algorithm>
#include <filesystem>
#include <set>

namespace {
struct BrowsingTest : GameTest {};

// Presses all buttons of a page that are still there when it's their turn, except "Close".
Routine PressAllIn(std::string page) {
    std::vector<Ref<Button>> buttons;
    for (Button* const one :
         NodeTree::Current().Root().FindNodes(page).at(0)->FindAllBelow<Button>())
        if (one->Owner().name != "Close") buttons.emplace_back(one);
    for (const Ref<Button>& one : buttons) {
        if (one && one->Owner().Active()) one->Press();
        for (int i = 0; i < 4; ++i) co_yield NextStep;
    }
}
}  // namespace

TEST_F(BrowsingTest, PinOnTheMapOpensItsStory) {
    const std::string told = RunCommands(
        {"Tasks.Jump curtains", "Input.Press TaskButton", "Input.Press Close",
         "Input.Press MapButton", "Input.Press Wrenna", "View.Texts", "Input.Press Return",
         "EpisodeProgression.Set 1", "Input.Press MapButton", "Wait 2", "Input.Press Wrenna",
         "Wait 1", "Input.Press Card/Close", "Input.Press Brenwyn", "Wait 1",
         "Input.Press Card/Start", "Wait 3", "Episodes.Print"});
    EXPECT_NE(told.find("Card/Progress/Bar/Percent: 20%\n"), told.npos) << told;
    EXPECT_NE(told.find("Wrenna completed\nBrenwyn "), told.npos) << told;
    EXPECT_EQ(told.find("Brenwyn startable\n"), told.npos) << told;
}

TEST_F(BrowsingTest, FailedStoryDownloadCanBeRetried) {
    FetchThemes();
    const std::string told =
        RunCommands({"Service.Answer * 500", "Episodes.Switch Lanterns", "View.Stack",
                     "Service.Answer * normal", "Input.Press Retry", "Wait 3", "Episodes.Print"});
    EXPECT_TRUE(told.starts_with("DownloadEpisodesErrorView\nEpisodesSwitchView\n")) << told;
    EXPECT_NE(told.find("Lanterns special here\n"), told.npos) << told;
}

TEST_F(BrowsingTest, MapAndCardsLeaveNothingBehind) {
    std::vector<std::pair<int, std::ptrdiff_t>> counts;  // of nodes and fibers
    addCommands = [&counts](Commands& commands) {
        commands.Add("Count", "", [&counts] {
            counts.emplace_back(CountNodes(NodeTree::Current().Root()),
                                std::ranges::count(StartedFibers(), '\n'));
        });
    };
    std::vector<std::string> commands;
    for (int i = 0; i < 50; ++i) {
        commands.insert(commands.end(),
                        {"Input.Press MapButton", "Wait 2", "Input.Press Lineup",
                         "Input.Press People/Close", "Input.Press Back", "Wait 1",
                         "Input.Press EpisodesButton", "Wait 1", "Input.Press Close", "Wait 1"});
        if (i % 49 == 0) commands.emplace_back("Count");
    }
    RunCommands(commands);
    ASSERT_EQ(counts.size(), 2u);
    EXPECT_EQ(counts[0], counts[1]);
}

// Many parts of screens are on one of these pages before any screen uses them.
TEST_F(BrowsingTest, EachPageOfTheGalleryOpensAndAnswers) {
    addCommands = [](Commands& all) {
        all.Add("PressAllIn", "", {{"page"}},
                [](std::string page) { return PressAllIn(std::move(page)); });
    };
    std::vector<std::string> commands;
    const std::filesystem::directory_iterator gallery(SOURCE_FOLDER "/content/Gallery");
    for (const std::filesystem::path& file : std::set<std::filesystem::path>(begin(gallery), {})) {
        const std::string page = file.stem();
        if (file.extension() != ".json" || page == "Person") continue;  // people need clothes
        commands.insert(commands.end(),
                        {"View.Show Gallery/" + page, "Wait 0.5", "PressAllIn " + page, "Restart"});
    }
    RecordedLog log;
    RunCommands(commands);
    const std::string said = log.Take();
    for (const std::string_view line : Split(said, '\n'))
        EXPECT_FALSE(line.starts_with("error ") || line.starts_with("warning Nodes")) << line;
}
