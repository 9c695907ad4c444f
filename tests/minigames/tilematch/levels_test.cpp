#include "foundation/files/file_system.h"
#include "minigames/tilematch/TileMatchSolver.h"
#include "tile_game.h"

using namespace tiles;

namespace {
std::vector<std::string> LevelFiles() {
    return FileSystem::EnumerateFiles(SOURCE_FOLDER "/content/Minigames/TileMatch/levels", "*.json",
                                      FileSystem::PathMode::FullPath,
                                      FileSystem::SearchOption::TopDirectoryOnly);
}

std::string FaultOf(const std::string& text) {
    TileMatchLevel level;
    return ReadLevel(text, level);
}
}  // namespace

TEST(TileLevels, AllCanBeWon) {
    const std::vector<std::string> files = LevelFiles();
    EXPECT_EQ(files.size(), 10u);
    for (const std::string& file : files) {
        const TileGame game(FileSystem::ReadAllText(file).value_or(""));
        ASSERT_FALSE(HasFailure()) << file;
        const auto amount = game->gameManager.TotalTileControllerOnMap.size();
        EXPECT_TRUE(amount >= 24 && amount <= 90) << file << " has " << amount;
        EXPECT_TRUE(TileMatchSolver(*game.context).TryUntilWon()) << file;
    }
}

TEST(TileLevels, ErrorsReportTheirPosition) {
    const struct {
        const char *text, *fault;
    } cases[] = {
        {"{ layers: [] }", "there is no cloth"},
        {"{ layers: [[[0, 0, \"dots\"]]] }",
         "cloths with the pattern \"dots\": 1, where a multiple of three is expected"},
        {"{ layers: [[[0, 0]]] }", "the cloth at 0 0 in layer 1: a place and a pattern expected"},
        {"{ layers: [[], [[0.25, 1, \"dots\"]]] }",
         "the cloth at 0.25 1 in layer 2: places must be whole or half numbers"},
        {"{ layers: [[[0, 0, \"skulls\"]]] }",
         "the cloth at 0 0 in layer 1: there is no pattern \"skulls\""},
        {"{ layers: [[[0, 0, \"dots\", { frosen: 3 }]]] }",
         "the cloth at 0 0 in layer 1: there is no ability \"frosen\""},
        {"{ layers: [[[0, 0, \"dots\", { glued: [1, 0] }], [1, 0, \"dots\"], [2, 0, \"dots\"]]] }",
         "the cloth at 0 0 in layer 1: nothing at 1 0 points back to its \"glued\""},
        {"{ layers: [[[0, 0, \"dots\", { lock: [[1, 0]] }]]] }",
         "the cloth at 0 0 in layer 1: \"lock\" must say how many neighbours it needs, and where "
         "its scissors are"},
        {"{ layers: [[[0, 0, \"dots\"], [0.5, 0, \"dots\"], [2, 0, \"dots\"]]] }",
         "the cloth at 0 0 in layer 1: another one overlaps it"},
        {"{ layers: [[[0, 0, \"dots\"], [1, 0, \"dots\"]], [[2, 0, \"dots\"]]] }",
         "the cloth at 2 0 in layer 2: nothing covers it, so it would never become free"},
        {"{ layers: [[[0, 1, \"drawer\", { drawer: [\"dots\"] }], [0.5, 0, \"dots\"], [2, 0, "
         "\"dots\"]]] }",
         "the cloth at 0 1 in layer 1: the place below a drawer has to be free"},
    };
    for (const auto& [text, fault] : cases) {
        const std::string told = FaultOf(text);
        EXPECT_TRUE(told.ends_with(fault)) << told;
    }
}

namespace {
constexpr const char* everything = R"({
  layers: [
    [[0, 0, "dots", { frozen: 3 }], [1, 0, "fish"], [6, 0, "dots"], [5, 3, "fish"],
     [3, 0, "dots", { glued: [1, 0] }], [4, 0, "fish", { glued: [-1, 0] }],
     [0, 3, "drawer", { drawer: ["stars", "dots", "moon"] }], [2, 3, "drawer", { drawer: ["moon"] }]],
    [[0.5, 0, "stars"], [1.5, 0, "stars"], [3.5, 0.5, "moon"], [5.5, 3, "dots"], [4.5, 3, "dots"]],
    [[1, 0.5, "gulls"], [4, 0, "gulls"], [5, 2.5, "gulls"]],
  ],
  aside: [[[1, 6, "waves", { lock: [2, [3, 0]] }], [2, 6, "waves"], [4, 6, "waves", { key: [[-3, 0]] }]]],
})";

void DoRandomAction(const TileGame& game, SeededRandom& random) {
    GameController& controller = game->gameController;
    const TileList free = game->gameManager.TopLayerTiles;
    const auto touch = [&] {
        const int which = free.empty() ? -1 : random.Range(0, int(free.size()));
        return which < 0 ? TouchInfo{}
                         : TouchInfo{0, Vector2(free[std::size_t(which)]->Data.MapPos)};
    };
    switch (random.Range(0, 30)) {
        case 0: return controller.Undo();
        case 1: return controller.Shuffle();
        case 2: return controller.Magic();
        case 3: return controller.ReturnTile();
        case 4: return controller.ActiveAdditionalSlot();
        case 5: return game->Settle();
        case 6: return game->signalContainer.TouchScreenSignal.Raise(touch());
        case 7: return game->signalContainer.TouchReleaseSignal.Raise(touch());
        case 8: return game.Pass(random.RangeFloat(0, 1));
        default: return game->Tap(touch().position);
    }
}

// True if the game has ended, or a cloth can be taken.
bool HasEndedOrCanGoOn(const TileGame& game) {
    return game->gameManager.IsGameEnd() ||
           std::ranges::any_of(game->gameManager.TopLayerTiles, [&game](const auto* tile) {
               return !game->gameController.IsBlocked(*tile);
           });
}

// Each cloth is on the table, on the tray or gone. On the table, it's free if nothing covers it.
void ExpectToBeSomewhere(const TileGame& game, TileController& tile) {
    GameManager& manager = game->gameManager;
    const TileDataState& data = tile.Data;
    const bool isOnTray = Contains(game->tileCollector.TileOrder, &tile);
    const bool isGone = data.TileState == TileState::Popped;
    const TileList& heap =
        data.GroupType == GroupType::Returned
            ? manager.ReturnTilesGroup[std::size_t(data.ReturnedState.ReturnedCol)]
            : manager.LayersOf(tile)[std::size_t(data.Layer)];
    const auto isInHeap = std::ranges::count(heap, &tile);
    EXPECT_EQ(isOnTray + isInHeap + isGone, 1) << data.TileImgName;
    EXPECT_EQ(isOnTray, data.TileState == TileState::Collected) << data.TileImgName;
    EXPECT_EQ(isInHeap && !data.IsCovered, Contains(manager.TopLayerTiles, &tile));
    if (isInHeap && !manager.IsGameEnd())
        EXPECT_EQ(tile.Pose.position.now, data.MapPos) << data.TileImgName;
}
}  // namespace

// Plays a thousand games with random touches and boosters.
TEST(TileLevels, RandomGamesLoseNoCloth) {
    SeededRandom random(7);
    VellumRandom::SeedAll(7);
    int won = 0;
    for (int played = 0; played < 1000 && !HasFailure(); ++played) {
        const TileGame game(everything);
        for (int deed = 0; deed < 300 && !game->gameManager.IsGameEnd(); ++deed)
            DoRandomAction(game, random);
        while (!game->gameManager.IsGameEnd() && !game->gameManager.TileToTouchedData.empty())
            game->signalContainer.TouchReleaseSignal.Raise({});
        game->Settle();
        for (TileController& tile : game->gameManager.TotalTileControllerOnMap)
            ExpectToBeSomewhere(game, tile);
        EXPECT_EQ(game->tileCollector.TileOnDisplayList, game->tileCollector.TileOrder);
        EXPECT_TRUE(HasEndedOrCanGoOn(game));
        won += game->gameManager.CurrentState == State::Win;
        EXPECT_FALSE(HasFailure()) << "game " << played;
    }
    EXPECT_GT(won, 50);
}

TEST(TileLevels, AlwaysEndDespiteBoosters) {
    SeededRandom random(3);
    VellumRandom::SeedAll(3);
    for (const std::string& file : LevelFiles())
        for (int played = 0; played < 20; ++played) {
            const TileGame game(FileSystem::ReadAllText(file).value_or(""));
            for (int deed = 0; deed < 2000 && !game->gameManager.IsGameEnd(); ++deed) {
                DoRandomAction(game, random);
                game->Settle();
                ASSERT_TRUE(HasEndedOrCanGoOn(game))
                    << file << ", game " << played << ", deed " << deed;
            }
            EXPECT_TRUE(game->gameManager.IsGameEnd()) << file << ", game " << played;
        }
}
