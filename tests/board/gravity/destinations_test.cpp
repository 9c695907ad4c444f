/*
 * Checks where gravity sends pieces, mostly by comparing pictures of boards before and after they
 * settle. The first test runs a table of rules for falling straight down and for sliding sideways
 * past blocked cells. Others change gravity from outside: by a parameter, by closed cells, by a
 * filter that decides which cells may be used, or by a modifier that gives cells their next cells.
 * The last one looks at a fall in progress.
 */
#include "board/BoardFrom.h"
#include "board/ClosedCell.h"
#include "board/gravity/GravityUtility.h"
#include "board/gravity/IGravitySystem.h"
#include "foundation/log/recorded_log.h"

#include <gtest/gtest.h>

namespace {
void WithoutSlides(LevelData& level) { level.Edit<LevelBasicData>().enableDiagonalGravity = false; }

struct OnlyColumn final : IGravityCellsFilter {
    explicit OnlyColumn(int x) : x(x) {}
    bool CanCellBeUsedForGravity(const Cell* cell) const override { return cell->coord.x == x; }
    int x;
};

// Makes gravity lead from each cell to all cells in the row below.
struct Fans final : IGravityModifier {
    explicit Fans(const Cells& cells) {
        for (int y = 0; y < cells.Rows(); ++y)
            for (int x = 0; x < cells.Columns(); ++x)
                rows[std::size_t(y)].push_back(cells.GetAll({x, y}));
    }

    bool TryFindDestination(Piece&, Coord&) override { return false; }
    // The lists belong to rows, so the returned pointers are good for as long as this object
    // lives.
    const std::vector<Cell*>* TryFindNextCells(const Cell& from) const override {
        return from.coord.y > 0 ? &rows[std::size_t(from.coord.y - 1)] : nullptr;
    }

    // One list for each row, so a board given to Fans may have at most 40 rows.
    std::vector<Cell*> rows[40];
};
}  // namespace

TEST(Gravity, TakesPiecesWhereTheyCanGo) {
    const struct {
        std::string_view rule, before, after;
        void (*edit)(LevelData&) = nullptr;
    } cases[] = {
        {"down, around walls", "R.\n.#\n..", "..\n.#\nR."},
        {"across holes", "R\n#\n#\n.", ".\n#\n#\nR"},
        {"not out of a cell that keeps them", "1\n.\n\n1 = R [CTBG]", "1\n.\n\n1 = R [CTBG]"},
        {"not from under a cover", "1\n.\n\n1 = R + cover", "1\n.\n\n1 = R + cover"},
        {"sideways, first to the right", ".R.\n.1.\n\n1 = stone", "...\n.1R\n\n1 = stone"},
        {"then to the left", ".G.\n.R.\n.1.\n\n1 = stone", "...\n...\nG1R\n\n1 = stone"},
        {"or where there is room", ".RG\n.1B\n\n1 = stone", "..G\nR1B\n\n1 = stone"},
        {"the left piece first", "R.G\n1.1\n\n1 = stone", "..G\n1R1\n\n1 = stone"},
        {"not below what will fall", "RG\n1.\n\n1 = stone", "R.\n1G\n\n1 = stone"},
        {"but below what won't fall", "R1\n1.\n\n1 = stone", ".1\n1R\n\n1 = stone"},
        {"even if that isn't a gravity blocker", "R2\n1.\n\n1 = stone\n2 = slow",
         ".1\n2R\n\n1 = slow\n2 = stone"},
        {"not below a portal that forbids it", "R1\n2.\n\n1 = [CTPTL]\n2 = stone",
         "R1\n2.\n\n1 = [CTPTL{\"t\":0,\"id\":1,\"allowDiag\":false}]\n2 = stone"},
        {"but below one that allows it", "R1\n2.\n\n1 = [CTPTL{\"allowDiag\":true}]\n2 = stone",
         ".1\n2R\n\n1 = [CTPTL{\"t\":0,\"id\":1,\"allowDiag\":true}]\n2 = stone"},
        {"not sideways if the level forbids it", "R.\n1.\n\n1 = stone", "R.\n1.\n\n1 = stone",
         WithoutSlides},
    };
    for (const auto& [rule, before, after, edit] : cases) {
        const Board board = BoardFrom({before}, {.edit = edit});
        EXPECT_TRUE(Settle(board));
        // The picture numbers its kinds by their first appearance from the top, so a stone that
        // was 1 before can be 2 after, when a slow piece now comes first.
        EXPECT_EQ(PictureOf(board), after) << rule;
    }
}

TEST(Gravity, CanBeSwitchedOff) {
    const Board board = BoardFrom({"R", "."}, {.params = {.enableGravity = false}});
    // With gravity off, a piece above a free cell doesn't keep the board from settling.
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(PictureOf(board), "R\n.");
}

TEST(Gravity, StopsAtClosedCellsUnlessFiltersDecide) {
    const ClosedCell closed({0, 0});
    const OnlyColumn first(0);
    const Board board = BoardFrom({"RG", "..", ".."});
    board->Cells().RegisterDisabledCellPredicate(closed);
    board->Cells().InvokeEnabledCellsChanged();
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(PictureOf(board), "..\nR.\n.G");

    const Board filtered = BoardFrom({"RG", "..", ".."});
    filtered->Cells().RegisterDisabledCellPredicate(closed);
    // The filter replaces the check for closed cells: R falls as far as the closed (0, 0) in the
    // allowed column, while G stays at the top because column 1 is refused.
    filtered->GetSystem<IGravitySystem>()->RegisterGravityCellsFilter(first);
    EXPECT_TRUE(Settle(filtered));
    EXPECT_EQ(PictureOf(filtered), ".G\n..\nR.");
}

TEST(Gravity, StopsOnBoardsWithTooManyPaths) {
    RecordedLog log;
    const std::string row(40, '.');
    std::string picture = row;
    for (int y = 1; y < 40; ++y) picture += "\n" + row;
    const Board board = BoardFrom({picture}, {.spawners = {{"n"}}});
    // From row y there are 40 to the power of y ways to the lowest row: 40 from the second row,
    // 1600 from the third, and so on up to row 39.
    Fans fans(board->Cells());
    board->GetSystem<IGravitySystem>()->AddGravityModifier(fans);
    board->Cells().InvokeEnabledCellsChanged();
    EXPECT_EQ(
        log.Take(),
        "warning Gravity: This board of 40 by 40 cells has too many paths for falling pieces, "
        "so some will fall in a different order\n");
}

TEST(Gravity, PieceAboveAFallingPieceCountsAsFalling) {
    const Board board = BoardFrom({"R1", "1.", "", "1 = stone"});
    EXPECT_FALSE(GravityUtility::IsPieceOrPieceBelowFalling(board.At(1, 1)));
    // After one tick R already belongs to (1, 0), the cell it's sliding to. The stone at (1, 1)
    // counts as falling just because it stands above R.
    TickOnce(board);
    EXPECT_TRUE(GravityUtility::IsPieceOrPieceBelowFalling(board.At(1, 0)));
    EXPECT_TRUE(GravityUtility::IsPieceOrPieceBelowFalling(board.At(1, 1)));
    EXPECT_FALSE(GravityUtility::IsPieceOrPieceBelowFalling(board.At(0, 0)));
}
