/*
 * Tests which formation a cluster holds, which of its cells are taken, and how a swap is judged
 * before it is made. Clusters are drawn as text and passed to FormationChecking with the
 * formations of the game's settings, whose order decides between several that fit. The swap tests
 * use real boards and ask three separate questions: the type of the swap, whether it makes a
 * match, and what it is worth. None of these answers implies the others, and asking must leave the
 * board as it was.
 */
#include "board/BoardFrom.h"
#include "board/matching/ColourGrid.h"
#include "board/matching/FormationChecking.h"
#include "board/matching/NeighborCache.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
const MergeFormations& Formations() {
    return GameAssets().settings.Get<FormationSettings>()->formations;
}

// The cells of a shape, row by row from the bottom up, like those of clusters.
std::vector<Coord> CellsOf(std::string_view shape) {
    // The width includes the line break, so all rows of a shape must be equally long. For
    // "XX.\nXXX" there are 2 rows of width (7 + 1) / 2 = 4, and the lower row starts at index 4.
    // The cells come out as (0, 0), (1, 0), (2, 0), (0, 1), (1, 1).
    std::vector<Coord> cells;
    const int rows = 1 + int(std::ranges::count(shape, '\n'));
    const int width = int(shape.size() + 1) / rows;
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x + 1 < width; ++x)
            if (shape[std::size_t(x + (rows - 1 - y) * width)] == 'X') cells.push_back({x, y});
    return cells;
}
}  // namespace

TEST(Formations, TheFirstThatFitsWins) {
    // A block of three by three also holds squares and rows of three, but Big L comes first. The
    // winner can take more cells than its own shape has: Row Of Five takes all of six in a row. It
    // needn't take the whole cluster, as the cell beside a Vertical Of Four stays behind. Three
    // cells around a corner form a cluster without any formation.
    const struct {
        std::string_view cluster, formation, reward;
        std::size_t taken;
        Coord first;  // where a power piece appears if there was no swap
    } cases[] = {
        {"XXXXX", "Row Of Five", "m", 5, {0, 0}},
        {"X\nX\nX\nX\nX", "Row Of Five", "m", 5, {0, 4}},
        {"XXXXXX", "Row Of Five", "m", 6, {0, 0}},
        {"XXXXX\nXXXXX", "Row Of Five", "m", 10, {0, 0}},
        {"X..\nX..\nXXX", "Big L", "b", 5, {0, 0}},
        {"XXX\n..X\n..X", "Big L", "b", 5, {2, 2}},
        {"X...\nX...\nXXXX", "Big L", "b", 6, {0, 0}},
        {"XXX\nXXX\nXXX", "Big L", "b", 9, {0, 0}},
        {"XXX\n.X.\n.X.", "Big T", "b", 5, {1, 2}},
        {".X.\nXXX\n.X.", "+", "b", 5, {1, 1}},
        {"X\nX\nX\nX", "Vertical Of Four", "h", 4, {0, 0}},
        {"XXXX", "Horizontal Of Four", "v", 4, {0, 0}},
        {"X.\nX.\nXX\nX.", "Vertical Of Four", "h", 4, {0, 0}},
        {"XX\nXX", "Square", "s", 4, {0, 0}},
        {"XX\nXX\nXX", "Square", "s", 6, {0, 0}},
        {"XX.\nXXX", "Square", "s", 5, {0, 0}},
        {"XXX", "Row of Three", "", 3, {0, 0}},
        {"X\nX\nX", "Row of Three", "", 3, {0, 2}},
        {"X.\nXX", "none", "", 0, {}},
        {"XX", "none", "", 0, {}},
    };
    for (const auto& [shape, name, reward, taken, first] : cases) {
        RecycledList<Coord> selected;
        const std::vector<Coord> cluster = CellsOf(shape);
        // The first selected cell depends on the formation: the corner of an L, the crossing of a
        // T or +, but the top of an upright five and the bottom of an upright four.
        const auto* const found =
            FormationChecking::FindBestFormationInCluster(cluster, Formations(), selected);
        EXPECT_EQ(FormationChecking::ClusterContainsFormation(cluster, Formations()),
                  found != nullptr);
        EXPECT_EQ(found ? found->description : "none", name) << shape;
        EXPECT_EQ(found ? found->rewardedPieceId : "", reward) << shape;
        EXPECT_EQ(selected.size(), taken) << shape;
        if (found) EXPECT_EQ(selected.front(), first) << shape;
    }
}

TEST(Formations, AreFoundUpToASize) {
    const auto find = [](std::string_view shape, std::size_t maxSize) {
        return FormationChecking::TryFindAnyFormationInCluster(CellsOf(shape), Formations(),
                                                               maxSize);
    };
    // The result leaves out the cell the shape starts from, and the size counts only the others. A
    // limit of 4 thus still finds a row of five and returns its other four cells, and a limit of 2
    // finds a row of three. A square has three others, which is too many for 2.
    EXPECT_EQ(find("XXXXX", 4), (std::vector<Coord>{{1, 0}, {2, 0}, {3, 0}, {4, 0}}));
    EXPECT_EQ(find("XXXXX", 2), (std::vector<Coord>{{1, 0}, {2, 0}}));
    EXPECT_EQ(find("XXXXX", 1), std::vector<Coord>());
    EXPECT_EQ(find("XX\nXX", 2), std::vector<Coord>());
}

TEST(Swaps, AreJudgedByBothPieces) {
    using enum SwapType;
    // A crate can't be swapped, yet WillSwapMakeMatch is true for it because R would line up, so
    // callers must check the type too. A value of 0 doesn't mean that there is no match: it is
    // also what power pieces and a match by the partner alone give.
    const struct {
        std::string_view rule, board;  // the first two cells of the bottom row are swapped
        SwapType type;
        bool makesMatch;
        std::size_t value;
    } cases[] = {
        {"the moved piece matches", "RGRR", Normal, true, 3},
        {"only its partner matches, which has no value", "RG\nRB\nGR", Normal, true, 0},
        {"nothing lines up", "RGBB", Normal, false, 0},
        {"into an empty cell", "R.RR", Normal, true, 3},
        {"from an empty cell", ".RRR", Invalid, false, 0},
        {"a power piece always matches", "hG", Normal, true, 0},
        {"two power pieces are a combo", "hb", Combo, true, 0},
        {"pieces that don't fall can't be swapped", "R1RR\n\n1 = crate", Invalid, true, 0},
        {"nor can covered pieces", "R1RR\n\n1 = G + cover", Invalid, false, 0},
        {"nothing matches below a cover", "R1RR\n\n1 = cover", Normal, false, 0},
    };
    for (const auto& [rule, picture, type, makesMatch, value] : cases) {
        const Board board = BoardFrom({picture});
        const Cells& cells = board->Cells();
        const NeighborCache neighbors(board, CellsFilter::OnlyEnabledCells);
        const std::string before = PictureOf(board);
        const Coord a{0, 0}, b{1, 0};
        ColourGrid colours;
        // The grid has to be filled from the board before the value of a swap can be asked for.
        colours.Read(cells);
        RecycledList<Coord> selected;
        EXPECT_EQ(FormationChecking::DetectSwapType(cells.GetAll(a), cells.GetAll(b)), type)
            << rule;
        EXPECT_EQ(FormationChecking::WillSwapMakeMatch(a, b, cells, Formations(), neighbors),
                  makesMatch)
            << rule;
        EXPECT_EQ(FormationChecking::FindFormationValueOfSwap(a, b, cells, Formations(), colours,
                                                              selected),
                  value)
            << rule;
        EXPECT_EQ(PictureOf(board), before) << rule;
    }
}
