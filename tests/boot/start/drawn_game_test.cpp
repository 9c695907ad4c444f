// Draws the game: many small levels, and the screens.
#include "foundation/text/format.h"
#include "game_run.h"

#include <algorithm>
#include <filesystem>

namespace {
const std::string levels = SOURCE_FOLDER "/content/levels/";

struct LevelsOfAKind {
    const char* folder;
    double step;  // the longest frame time with which their moves still work
};

struct DrawnGame : GameTest {
    // Returns how many printed lines begin with this text. Fails if there are warnings or errors.
    auto PlayDrawn(std::vector<std::string> commands, std::string_view end) {
        options.pictureFile = folder / "last.png";
        const std::string told = RunCommands(std::move(commands));
        EXPECT_FALSE(told.contains("warning: ") || told.contains("error: ")) << told;
        EXPECT_TRUE(std::filesystem::exists(options.pictureFile));
        return std::ranges::count_if(Split(told, '\n'),
                                     [&](auto line) { return line.starts_with(end); });
    }
};

struct ShownLevels : DrawnGame, testing::WithParamInterface<LevelsOfAKind> {};
}  // namespace

TEST_P(ShownLevels, AreWon) {
    std::vector<std::string> commands;
    for (const auto& file : std::filesystem::directory_iterator(levels + GetParam().folder)) {
        if (file.path().extension() != ".json") continue;
        const std::string name = file.path().parent_path() / file.path().stem();
        commands.push_back(Format("Board.Load \"{0}.json\" view=on", name));
        commands.push_back(Format("Board.Play \"{0}.moves\"", name));
    }
    const auto count = std::ssize(commands) / 2;
    options.step = GetParam().step;
    EXPECT_EQ(PlayDrawn(std::move(commands), "won"), count);
}

INSTANTIATE_TEST_SUITE_P(OfEachKind, ShownLevels,
                         testing::Values(LevelsOfAKind{"boosters", 0.05},
                                         LevelsOfAKind{"elements", 0.1},
                                         LevelsOfAKind{"regions", 0.1},
                                         LevelsOfAKind{"water", 0.1}),
                         [](const auto& kind) { return std::string(kind.param.folder); });

TEST_F(DrawnGame, PowerPiecesGoOffInPairs) {
    std::vector<std::string> commands;
    for (const std::string pair :
         {"bomb-bomb", "bomb-magic", "bomb-rocket", "bomb-seeker", "magic-magic", "magic-rocket",
          "magic-seeker", "rocket-rocket", "seeker-rocket", "seeker-seeker"}) {
        commands.push_back(Format("Board.Load \"{0}power/{1}.json\" view=on", levels, pair));
        commands.push_back(Format("Board.Play \"{0}power/swap.moves\"", levels));
    }
    EXPECT_EQ(PlayDrawn(std::move(commands), "tick "), 10);
}

TEST_F(DrawnGame, ScreensAreDrawnWithoutErrors) {
    EXPECT_EQ(PlayDrawn({"Level 40", "Shop.Open", "View.Close", "Input.Press Settings",
                         "Input.Press Close", "Input.Press TaskButton", "View.Close",
                         "Tasks.Jump opening", "Episodes.Flow Wardrobe", "View.Close",
                         "Episodes.Flow Interior", "Episodes.Flow Home", "View.Stack"},
                        "MainView"),
              1);
}
