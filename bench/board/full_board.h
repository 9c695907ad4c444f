// A board of 9 × 9 coloured pieces, which refills from above, and a flood fill over its colours.
#pragma once
#include "board/flood_fill.h"
#include "board/game/BoardAssets.h"
#include "board/game/Picture.h"
#include "board/game/RuntimeGameBoardFactory.h"
#include "board/level/LevelData.h"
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

inline const BoardAssets& BenchAssets() {
    static const BoardAssets assets = [] {
        RegisterBoard();
        auto loaded = BoardAssets::Load(CONTENT_FOLDER);
        if (!loaded) throw std::runtime_error(loaded.error());
        return std::move(*loaded);
    }();
    return assets;
}

inline std::unique_ptr<GameBoard> StartFullBoard() {
    const BoardAssets& assets = BenchAssets();  // before a level names its classes
    return RuntimeGameBoardFactory::StartLevel(assets, MakeFullLevel());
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
