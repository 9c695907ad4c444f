// Boards of 9 × 9 cells for benchmarks, and a flood fill over the colours of the plainest one.
#pragma once
#include "board/flood_fill.h"
#include "board/game/BoardAssets.h"
#include "board/game/Picture.h"
#include "board/game/RuntimeGameBoardFactory.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/level/LevelGoals.h"
#include "board/level/LevelRegions.h"
#include "board/level/ScrollingLevelFeatureData.h"
#include "board/level/SpawningConfiguration.h"
#include "board/model/ColorableState.h"

#include <benchmark/benchmark.h>
#include <stdexcept>

inline std::shared_ptr<LevelData> MakeFullLevel() {
    std::string picture;
    for (int row = 0; row < FloodFill::side; ++row)
        picture += std::string(FloodFill::side, '?') + '\n';
    std::shared_ptr<LevelData> level = *LevelFromPicture(picture);
    level->seed = 1;
    level->Edit<SpawningConfiguration>().spawners.emplace_back().pieceId = "n";
    return level;
}

// A board with many kinds of obstacles. Most of them are never removed.
inline std::shared_ptr<LevelData> MakeLevelOfElements() {
    std::shared_ptr<LevelData> level = *LevelFromPicture(R"(?h?i????d
???c???bb
?p?????m?
ttu??l???
??????x??
?ii?fff?h
??i?fff??
?????????
?j??l????

h = ? + hoop*999999
i = ? + honey*999999
d = dye + ?
c = pincushion
b = bolt*999999
p = pearl + hoop*999999
m = mirror*999999
t = tape RbState{"d":4}
u = tape
l = lamp*999999
x = strongbox*999999
f = carpet*999999 + ?
j = jelly
goals = dye + pearl*99)");
    level->seed = 1;
    auto& spawners = level->Edit<SpawningConfiguration>().spawners;
    spawners.emplace_back().pieceId = "n";
    spawners.emplace_back().pieceId = "jelly";
    spawners.back().weight = 0.1f;
    return level;
}

// A board with two halves. Pieces reach the lower one through portals, which take turns.
inline std::shared_ptr<LevelData> MakeLevelOfPortals() {
    std::shared_ptr<LevelData> level = *LevelFromPicture(R"(?????????
?????????
?????????
sssssssss
ddddddddd
?????????
?????????
?????????
?????????

s = ? [CTPTL, CTBG]
d = ? [CTPTL{"t":1}])");
    level->seed = 1;
    level->Edit<SpawningConfiguration>().spawners.emplace_back().pieceId = "n";
    return level;
}

// A board of which only the lower half can be played.
inline std::shared_ptr<LevelData> MakeLevelOfRegions() {
    std::shared_ptr<LevelData> level = MakeFullLevel();
    auto& regions = level->Edit<LevelRegions>().regions;
    regions.push_back({.top = 4, .bottom = 0, .left = 0, .right = 8});
    regions.push_back({.top = 8, .bottom = 5, .left = 0, .right = 8});
    level->Edit<LevelGoals>().goals = {{.pieceId = "n", .pieceGoal = 1'000'000}};
    return level;
}

// A board that scrolls so fast that it stays full. It stops whenever pieces get near the far edge.
inline std::shared_ptr<LevelData> MakeLevelThatScrolls() {
    std::shared_ptr<LevelData> level = MakeFullLevel();
    level->Edit<LevelBasicData>().type = LevelType::Scrolling;
    auto& scrolling = level->Edit<ScrollingLevelFeatureData>();
    scrolling.minSpeed = scrolling.maxSpeed = 2;
    std::erase_if(*level->boardData.pieces, [](const PieceData& piece) { return piece.pos.y > 5; });
    level->Edit<LevelGoals>().goals = {{.pieceId = "n", .pieceGoal = 1'000'000}};
    return level;
}

inline const BoardAssets& BenchAssets() {
    static const BoardAssets assets = [] {
        RegisterBoard();
        auto loaded = BoardAssets::Load(CONTENT_FOLDER);
        if (!loaded) throw std::runtime_error(loaded.error());
        return std::move(*loaded);
    }();
    return assets;
}

inline std::unique_ptr<GameBoard> StartFullBoard(
    std::shared_ptr<LevelData> (*makeLevel)() = MakeFullLevel) {
    const BoardAssets& assets = BenchAssets();  // first, because this registers the levels' classes
    return RuntimeGameBoardFactory::StartLevel(assets, makeLevel());
}

inline void FloodFillOfColours(benchmark::State& state) {
    const auto board = StartFullBoard();
    FloodFill::Bytes colours{};
    for (const Cell& cell : board->Cells().Iterate(CellsFilter::AllCells))
        colours[std::size_t(board->Cells().IndexOf(cell.coord))] =
            static_cast<unsigned char>(ColorableState::TryGetColour(cell.GetPiece()));
    for (auto _ : state) {
        benchmark::DoNotOptimize(colours);
        benchmark::DoNotOptimize(FloodFill::Run(colours));
    }
}
