#include "game_run.h"

#include <algorithm>

namespace {
struct BrowsingTest : GameTest {};
}  // namespace

TEST_F(BrowsingTest, APinOfTheMapLeadsIntoItsStory) {
    const std::string told =
        Tell({"EpisodeProgression.Set 1", "Input.Press MapButton", "Wait 2", "Input.Press Wrenna",
              "Wait 1", "Input.Press Card/Close", "Input.Press Brenwyn", "Wait 1",
              "Input.Press Card/Start", "Wait 3", "Episodes.Print"});
    EXPECT_NE(told.find("Wrenna completed\nBrenwyn "), told.npos) << told;
    EXPECT_EQ(told.find("Brenwyn startable\n"), told.npos) << told;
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
    Tell(commands);
    ASSERT_EQ(counts.size(), 2u);
    EXPECT_EQ(counts[0], counts[1]);
}
