#include "board/BoardFrom.h"
#include "board/matching/ClusterTable.h"
#include "board/matching/PlayMove.h"

#include <gtest/gtest.h>

namespace {
bool IsReadyMatch(const ClusterTable::Cluster& cluster, const MergeFormations& formations) {
    return FormationChecking::ClusterContainsFormation(cluster.coords, formations);
}

// Makes the first move that counts, from the lowest cell up.
bool PlaySomeMove(GameBoard& board) {
    for (const Coord at : board.Cells().IterateLocations(CellsFilter::OnlyEnabledCells))
        for (const Coord side : {Coord::Zero, Coord::Right, Coord::Up}) {
            const MoveEnd end = PlayMove(board.Input(), {at, at + side}, MoveBy::Player);
            if (end != MoveEnd::Refused && end != MoveEnd::NoMatch) return true;
        }
    return false;
}

std::string PlayGame(int seed) {
    const Board board = BoardFrom({"?????????", "?????????", "???##????", "?????????", "????1????",
                                   "?????????", "?????????", "", "1 = crate"},
                                  {.seed = seed, .spawners = {{"n"}}});
    const MergeFormations& formations = FormationSettings::Of(board).formations;
    const NeighborCache neighbors(board, CellsFilter::OnlyEnabledCells);
    std::string story;
    for (int moves = 0; moves < 30 && PlaySomeMove(board); ++moves) {
        EXPECT_TRUE(Settle(board)) << "seed " << seed;
        story += Picture(board) + "\n\n";
        ClusterTable clusters;
        clusters.UpdateClusterInformation(board->Cells(), neighbors);
        for (const auto& cluster : clusters.ClustersPerGroup())
            EXPECT_FALSE(IsReadyMatch(cluster, formations)) << "seed " << seed << "\n"
                                                            << Picture(board);
    }
    PlaySomeMove(board);
    TickOnce(board);  // and leave in the middle of it
    return story;
}
}  // namespace

TEST(Games, EndEachMoveWithoutAReadyMatch) {
    for (int seed = 1; seed <= 10; ++seed) EXPECT_EQ(PlayGame(seed), PlayGame(seed));
}
