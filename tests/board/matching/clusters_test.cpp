/*
 * Tests how touching pieces of one colour are grouped, by drawing boards as text and comparing the
 * cluster numbers drawn the same way. ClusterTable numbers the groups of a whole board,
 * ClusterUtility spreads out from one piece, and both learn from a NeighborCache which cells
 * touch. The cache and the table keep state between calls, so some tests reuse them on purpose
 * while the helpers start afresh. The last test compares the fast searches with the direct ones on
 * random boards, switching between them through static flags that must be put back.
 */
#include "board/BoardFrom.h"
#include "board/ClosedCell.h"
#include "board/matching/ClusterTable.h"
#include "board/matching/ClusterUtility.h"
#include "board/matching/FormationChecking.h"
#include "foundation/random/random.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
// A picture with a sign in some of its cells.
struct Marks {
    explicit Marks(const Cells& cells) : cells(cells) {
        for (int y = 0; y < cells.Rows(); ++y)
            text += (y ? "\n" : "") + std::string(std::size_t(cells.Columns()), '.');
    }

    // Rows are written from the top down while y counts up from the bottom, and each row takes one
    // more character for its line break. With 3 columns and 2 rows, (1, 0) lands at 1 + (2 - 1 -
    // 0) * 4 = 5. The sign is a single character, so only numbers up to 9 are drawn as digits.
    void Put(Coord at, int number) {
        text[std::size_t(at.x + (cells.Rows() - 1 - at.y) * (cells.Columns() + 1))] =
            char('0' + number);
    }

    const Cells& cells;
    std::string text;
};

// The number of each cell's cluster, if it's in one.
std::string ClustersOf(GameBoard& board) {
    // A new table for each call makes the numbers depend on the present board alone; a reused one
    // keeps its earlier entries.
    ClusterTable clusters;
    clusters.UpdateClusterInformation(board.Cells(), {board, CellsFilter::OnlyEnabledCells});
    Marks marks(board.Cells());
    for (const auto& [number, coords] : clusters.ClustersPerGroup())
        for (const Coord at : coords) marks.Put(at, number);
    return marks.text;
}
}  // namespace

TEST(Clusters, AreThreeOrMoreThatTouch) {
    // Groups are counted from the lower left, row by row, including those too small to be listed.
    // In GGG above RBB the R is 1, BB is 2 and GGG is 3, so only 3 is drawn.
    const struct {
        std::string_view rule, board, clusters;
    } cases[] = {
        {"three in any shape, not two", "GG\nRR\n..\nBB\nB.", "..\n..\n..\n11\n1."},
        {"small groups have numbers too", "GGG\nRBB", "333\n..."},
        {"corners don't touch", "R.R\n.R.", "...\n..."},
        {"nor do the ends of rows", "..R\nRR.", "...\n..."},
        {"two colours only match the same two", "R11\nR1R\n\n1 = n:RG", ".22\n.2."},
        {"a cover keeps its cell out", "RR1RRR\n\n1 = R + cover", "...222"},
        {"power pieces stay out", "mmmRRR", "...111"},
    };
    for (const auto& [rule, picture, clusters] : cases)
        EXPECT_EQ(ClustersOf(BoardFrom({picture})), clusters) << rule;
}

TEST(Clusters, IgnoreDisabledAndHiddenCells) {
    struct Falling final : IBusyState {};
    // Being busy doesn't keep a cell out of a cluster by itself; the second interface does. The
    // row then splits into a lone R, numbered 1, and three cells numbered 2.
    struct ScrolledIn final : IBusyState, IMatchClusterBlockingBusyState {};
    const Board board = BoardFrom({"RRRRR"});
    board.At(1, 0).Busyness().Set(std::make_shared<Falling>());
    EXPECT_EQ(ClustersOf(board), "11111");
    board.At(1, 0).Busyness().Clear<Falling>();
    board.At(1, 0).Busyness().Set(std::make_shared<ScrolledIn>());
    EXPECT_EQ(ClustersOf(board), "..222");
    // Closing column 3 as well leaves no two open cells side by side. ClustersOf builds a new
    // neighbor cache, so the change counts without a call to InvokeEnabledCellsChanged.
    const ClosedCell closed({3, 0});
    board->Cells().RegisterDisabledCellPredicate(closed);
    EXPECT_EQ(ClustersOf(board), ".....");
}

TEST(Clusters, KeepTheOrderOfTheirFirstUse) {
    const Board board = BoardFrom({"RGGGBBBRRR"});
    ClusterTable clusters;
    const auto update = [&] {
        clusters.UpdateClusterInformation(board->Cells(), {board, CellsFilter::OnlyEnabledCells});
        std::string text;
        for (const auto& [number, coords] : clusters.ClustersPerGroup())
            text += std::to_string(number) + ":" + std::to_string(coords.size()) + " ";
        return text;
    };
    EXPECT_EQ(update(), "2:3 3:3 4:3 ");
    // The first cell joins the greens, so they become group 1 with four cells and the later groups
    // move down: blue is now 2 and the reds are 3. Entries 2, 3 and 4 keep their places, 4 is left
    // empty instead of being removed, and 1 is appended. Readers of the table must therefore cope
    // with empty clusters.
    board.At(0, 0).GetState<ColorableState>()->SetColors(MatchColors::Green);
    EXPECT_EQ(update(), "2:3 3:3 4:0 1:4 ");
}

TEST(Clusters, AreFoundAmongHundredsOfGroups) {
    std::string picture;
    for (int row = 0; row < 20; ++row)
        picture += row % 2 ? "RGRGRGRGRGRGRGRGRGRG\n" : "GRGRGRGRGRGRGRGRGRGR\n";
    // The chequered rows are 400 groups of one cell each, all counted before the top row is
    // reached, so BBB gets number 401.
    const Board board = BoardFrom({"BBB.................", picture});
    ClusterTable clusters;
    clusters.UpdateClusterInformation(board->Cells(), {board, CellsFilter::OnlyEnabledCells});
    ASSERT_EQ(clusters.ClustersPerGroup().size(), 1u);
    EXPECT_EQ(clusters.ClustersPerGroup()[0].number, 401);
}

TEST(Clusters, SpreadFromOnePiece) {
    using Search = RecycledList<Piece*> (*)(Piece&, const NeighborCache&);
    const Search sameColour = ClusterUtility::FindCluster,
                 anyColour = ClusterUtility::FindColourableClusterAnyColour;
    // In the first case the search goes up from (0, 0), then right, then down to (1, 0), and only
    // from there right to (2, 0). That is why the cell beside the start is the fourth.
    const struct {
        std::string_view rule, board;
        Search search;
        // Numbered in the order of the search, which starts in the lower left cell.
        std::string_view found;
    } cases[] = {
        {"depth first: left, up, right, down", "RRG\nRRR", sameColour, "23.\n145"},
        {"a cover keeps its cell out", "R1R\n\n1 = R + cover", sameColour, "1.."},
        {"power pieces find each other", "mmG\nmRm", sameColour, "23.\n1.."},
        {"a piece without a colour finds nothing", "1R\n\n1 = crate", sameColour, ".."},
        {"any colour", "RGh\nB.R", anyColour, "23.\n1.."},
    };
    for (const auto& [rule, picture, search, found] : cases) {
        const Board board = BoardFrom({picture});
        const NeighborCache neighbors(board, CellsFilter::OnlyEnabledCells);
        Marks marks(board->Cells());
        for (int number = 0; const Piece* const piece : search(board.At(0, 0), neighbors))
            marks.Put(piece->Cell()->coord, ++number);
        EXPECT_EQ(marks.text, found) << rule;
    }
}

TEST(NeighborCache, UpdatesWhenCellsAreDisabled) {
    const Board board = BoardFrom({"RR"});
    const NeighborCache open(board, CellsFilter::OnlyEnabledCells),
        all(board, CellsFilter::AllCells);
    const ClosedCell closed({1, 0});
    // Registering the predicate doesn't refresh a cache that already exists: it goes on counting
    // the closed neighbor until InvokeEnabledCellsChanged is called.
    board->Cells().RegisterDisabledCellPredicate(closed);
    EXPECT_EQ(open.GetNeighbors(board.At(0, 0).Cell()).count, 1);
    board->Cells().InvokeEnabledCellsChanged();
    EXPECT_EQ(open.GetNeighbors(board.At(0, 0).Cell()).count, 0);
    EXPECT_EQ(open.GetNeighbors(board.At(1, 0).Cell()).count, 0);
    EXPECT_EQ(all.GetNeighbors(board.At(0, 0).Cell()).count, 1);
}

TEST(Clusters, BothSearchesFindTheSameMatches) {
    using Cluster = RecycledList<Coord>;
    const auto rowByRow = [](Coord at) { return std::pair(at.y, at.x); };
    const MergeFormations& formations = FormationSettings::Get(BoardFrom({"R"})).formations;
    // The fixed seed gives the same 50 boards in each run, so a failure can be repeated.
    SeededRandom random(1);
    for (int boards = 0; boards < 50; ++boards) {
        std::string picture;
        for (int cell = 1; cell <= 81; ++cell) {
            picture += "RRRRGGGGBB.#1"[random.Range(0, 13)];
            if (cell % 9 == 0) picture += '\n';
        }
        const Board board = BoardFrom({picture, "", "1 = R + cover"});
        ClusterTable clusters;
        // The flag is static, so it is cleared right after the update to keep it from affecting
        // other boards.
        FormationChecking::runBothSearches = true;
        clusters.UpdateClusterInformation(board->Cells(), {board, CellsFilter::OnlyEnabledCells});
        FormationChecking::runBothSearches = false;
        std::vector<Cluster> fast, direct;
        for (const auto& [number, coords] : clusters.FastPassClusters()) fast.push_back(coords);
        // Each cluster is copied here because it gets sorted. The fast ones are compared as they
        // come, so they must already be row by row and in the same order as the direct ones.
        for (auto [number, coords] : clusters.ClustersPerGroup()) {
            std::ranges::sort(coords, {}, rowByRow);
            if (coords.size() > 2) direct.push_back(coords);
        }
        EXPECT_EQ(fast, direct) << picture;

        for (const Cluster& cluster : fast) {
            Cluster selected, selectedDirectly;
            const auto* const best =
                FormationChecking::FindBestFormationInCluster(cluster, formations, selected);
            // Switched off for one call only, and back on before the continue below can skip the
            // rest of the loop.
            FormationChecking::useFastSearch = false;
            EXPECT_EQ(FormationChecking::FindBestFormationInCluster(cluster, formations,
                                                                    selectedDirectly),
                      best);
            FormationChecking::useFastSearch = true;
            // Without a formation nothing is selected, and front() needs a list that isn't empty.
            if (!best) continue;
            EXPECT_EQ(selected.front(), selectedDirectly.front());
            EXPECT_LE(selected.size(), selectedDirectly.size())
                << "it also takes the winner's other rotations";
        }
    }
}
