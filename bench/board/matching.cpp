// Deciding a move: what lies in its cells, whether it matches, and what becomes of the board's
// clusters.
#include "board/flood_fill.h"
#include "board/game/BoardAssets.h"
#include "board/game/Picture.h"
#include "board/game/RuntimeGameBoardFactory.h"
#include "board/level/LevelData.h"
#include "board/matching/ClusterTable.h"
#include "board/matching/PlayMove.h"
#include "board/model/ColorableState.h"
#include "ratios.h"

#include <stdexcept>

namespace {
std::unique_ptr<GameBoard> StartFullBoard() {
    static const BoardAssets assets = [] {
        RegisterBoard();
        auto loaded = BoardAssets::Load(CONTENT_FOLDER);
        if (!loaded) throw std::runtime_error(loaded.error());
        return std::move(*loaded);
    }();
    std::string picture;
    for (int row = 0; row < FloodFill::side; ++row)
        picture += std::string(FloodFill::side, '?') + '\n';
    std::shared_ptr<LevelData> level = *LevelFromPicture(picture);
    level->seed = 1;
    return RuntimeGameBoardFactory::StartLevel(assets, level);
}

SwapInputInfo FindMatchingMove(GameBoard& board) {
    for (const Cell& cell : board.Cells().Iterate(CellsFilter::OnlyEnabledCells)) {
        const SwapInputInfo move{cell.coord, cell.coord + Coord::Right};
        if (board.Input().WillSwapMakeMatch(move)) return move;
    }
    throw std::runtime_error("No move on this board");
}

void FloodFillOfColours(benchmark::State& state) {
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

void Decision(benchmark::State& state) {
    const auto before = StartFullBoard(), after = StartFullBoard();
    const SwapInputInfo move = FindMatchingMove(*before);
    after->Input().HandleInput(move, true);
    const MergeFormations& formations = FormationSettings::Of(*before).formations;
    const NeighborCache neighbors(*after, CellsFilter::OnlyEnabledCells);
    ClusterTable clusters;
    std::vector<Coord> selection;
    for (auto _ : state) {
        benchmark::DoNotOptimize(before->Input().IsInputAllowed(move));
        benchmark::DoNotOptimize(ClassifyMove(before->Cells(), move));
        benchmark::DoNotOptimize(before->Input().WillSwapMakeMatch(move));
        clusters.UpdateClusterInformation(after->Cells(), neighbors);
        for (const auto& cluster : clusters.ClustersPerGroup())
            benchmark::DoNotOptimize(FormationChecking::FindBestFormationInCluster(
                cluster.coords, formations, selection));
    }
}

BENCHMARK(FloodFillOfColours);
BENCHMARK(Decision);
}  // namespace

const std::vector<Ratio> ratios = {
    {"deciding a move against a flood fill", "Decision", "FloodFillOfColours", 10},
};
