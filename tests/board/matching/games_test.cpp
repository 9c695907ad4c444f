/*
 * Plays whole games on random boards and checks that no formation is left once each move has
 * settled. Every game is played twice with the same seed, and the pictures after each move must
 * agree, so anything that isn't repeatable shows up as a difference.
 */
#include "board/BoardFrom.h"
#include "board/PlaySomeMove.h"
#include "board/matching/ClusterTable.h"

#include <gtest/gtest.h>

namespace {
bool IsReadyMatch(const ClusterTable::Cluster& cluster, const MergeFormations& formations) {
    // Finding a cluster isn't enough to fail: three cells around a corner touch but match nothing.
    return FormationChecking::ClusterContainsFormation(cluster.coords, formations);
}

std::string PlayGame(int seed) {
    const Board board = BoardFrom({"?????????", "?????????", "???##????", "?????????", "????1????",
                                   "?????????", "?????????", "", "1 = crate"},
                                  {.seed = seed, .spawners = {{"n"}}});
    const MergeFormations& formations = FormationSettings::Get(board).formations;
    const NeighborCache neighbors(board, CellsFilter::OnlyEnabledCells);
    std::string story;
    for (int moves = 0; moves < 30 && PlaySomeMove(board); ++moves) {
        // The board must come to rest first, or the picture and the clusters would show pieces
        // still on their way.
        EXPECT_TRUE(Settle(board)) << "seed " << seed;
        story += PictureOf(board) + "\n\n";
        ClusterTable clusters;
        clusters.UpdateClusterInformation(board->Cells(), neighbors);
        for (const auto& cluster : clusters.ClustersPerGroup())
            EXPECT_FALSE(IsReadyMatch(cluster, formations)) << "seed " << seed << "\n"
                                                            << PictureOf(board);
    }
    PlaySomeMove(board);
    TickOnce(board);  // the board is destroyed in the middle of a move
    return story;
}
}  // namespace

TEST(Games, LeaveNoMatchAfterAMove) {
    for (int seed = 1; seed <= 10; ++seed) EXPECT_EQ(PlayGame(seed), PlayGame(seed));
}
