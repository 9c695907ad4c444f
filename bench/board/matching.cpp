// Measures what it takes to decide a move: which pieces are in its cells, whether they match, and
// how the board's clusters change.
#include "board/full_board.h"
#include "board/matching/ClusterTable.h"
#include "board/matching/PlayMove.h"
#include "ratios.h"

namespace {
SwapInputInfo FindMatchingMove(GameBoard& board) {
    for (const Cell& cell : board.Cells().Iterate(CellsFilter::OnlyEnabledCells)) {
        const SwapInputInfo move{cell.coord, cell.coord + Coord::Right};
        if (board.Input().WillSwapMakeMatch(move)) return move;
    }
    throw std::runtime_error("No move on this board matches");
}

void Decision(benchmark::State& state) {
    const auto before = StartFullBoard(), after = StartFullBoard();
    const SwapInputInfo move = FindMatchingMove(*before);
    after->Input().HandleInput(move, true);
    const MergeFormations& formations = FormationSettings::Get(*before).formations;
    const NeighborCache neighbors(*after, CellsFilter::OnlyEnabledCells);
    ClusterTable clusters;
    RecycledList<Coord> selection;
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
