/*
 * Checks the grid under the board: coordinates, the walk over cells and locations, neighbours,
 * resizing, layers and traits. Results are turned into text such as "[0,0][0,1]", so one
 * comparison covers both the content and the order. Cells can be missing, which are holes, or
 * disabled by a registered predicate, and the two are treated differently. Most tests first ask
 * with every cell enabled, then register a predicate and ask again with one of the two filters.
 */
#include "board/BoardFrom.h"
#include "board/attacks/Health.h"
#include "board/model/CoordTransformation.h"
#include "foundation/collections/contains.h"

#include <gtest/gtest.h>

namespace {
std::string Text(const auto& coords) {
    std::string text;
    for (const Coord coord : coords) text += coord.ToString();
    return text;
}

std::string TextOfCells(const auto& cells) {
    std::string text;
    for (const Cell& cell : cells) text += cell.coord.ToString();
    return text;
}

// Disables some locations and the cells there.
struct Closed : IDisabledCellPredicate {
    std::vector<Coord> locations;
    // Mutable because the predicate's functions are const. It counts the questions asked with a
    // null cell.
    mutable int askedAboutMissingCells = 0;

    explicit Closed(std::vector<Coord> locations) : locations(std::move(locations)) {}

    // The cell can be null, for a location that has none, so it's checked before its coordinate is
    // read. A missing cell doesn't count as disabled.
    bool IsCellDisabled(const Cell* cell) const override {
        askedAboutMissingCells += !cell;
        return cell && IsLocationDisabled(cell->coord);
    }

    bool IsLocationDisabled(Coord at) const override { return Contains(locations, at); }
};

constexpr auto all = CellsFilter::AllCells, enabled = CellsFilter::OnlyEnabledCells;
}  // namespace

// A quarter turn takes (x,y) to (y,-x), so (1,2) becomes (2,-1), which is clockwise with y
// pointing up. Angles other than the four quarter turns throw. A square includes both corners and
// is empty if the second corner lies before the first.
TEST(Coord, TurnsAndMoves) {
    std::vector<Coord> turned;
    for (const CoordAngle angle :
         {CoordAngle::Angle0, CoordAngle::Angle90, CoordAngle::Angle180, CoordAngle::Angle270})
        turned.push_back(
            CoordTransformation::Rotate({1, 2}, CoordTransformation::GetFromAngle(angle)));
    EXPECT_EQ(Text(turned), "[1,2][2,-1][-1,-2][-2,1]");
    EXPECT_ANY_THROW(CoordTransformation::GetFromAngle(CoordAngle(45)));

    EXPECT_EQ(Text(CoordTransformation::GetSquare({0, 0}, {1, 1})), "[0,0][0,1][1,0][1,1]");
    EXPECT_EQ(Text(CoordTransformation::GetSquare({1, 0}, {0, 0})), "");
    EXPECT_EQ(Text(CoordTransformation::TranslateList(turned, {1, 0})), "[2,2][3,-1][0,-2][-1,1]");
    EXPECT_EQ((Coord{3, 4}.Magnitude()), 5);
}

TEST(Cells, AreWalkedByRowsAndTheirLocationsByColumns) {
    const Board board = BoardFrom({"..", ".#"});
    const Cells& cells = board->Cells();
    EXPECT_EQ(TextOfCells(cells.Iterate(all)), "[0,0][0,1][1,1]");
    // Locations include the hole at (1,0), which the walk over cells skips.
    EXPECT_EQ(Text(cells.IterateLocations(all)), "[0,0][0,1][1,0][1,1]");

    const Closed closed({{0, 1}});
    board->Cells().RegisterDisabledCellPredicate(closed);
    EXPECT_EQ(TextOfCells(cells.Iterate(enabled)), "[0,0][1,1]");
    // Disabling (0,1) removes it from both walks, but the hole stays among the locations, since no
    // predicate disables it.
    EXPECT_EQ(Text(cells.IterateLocations(enabled)), "[0,0][1,0][1,1]");
    EXPECT_FALSE(cells.HasCell({0, 1}, enabled));
    EXPECT_TRUE(cells.HasCell({0, 1}, all));
    EXPECT_EQ(cells.Get({9, 9}, enabled), nullptr);
    // Only the lookup of (9,9) passed null to the predicate. The walks over cells and locations
    // didn't.
    EXPECT_EQ(closed.askedAboutMissingCells, 1);
}

TEST(Cells, FindTheirNeighbours) {
    const Board board = BoardFrom({"...", "...", ".#."});
    const Cells& cells = board->Cells();
    const auto around = [&](Coord at) {
        std::string text;
        for (const Cell* const cell : cells.GetNeighbors(at, enabled))
            text += cell->coord.ToString();
        return text;
    };
    // The order is left, up, right. The hole below is left out.
    EXPECT_EQ(around({1, 1}), "[0,1][1,2][2,1]");
    EXPECT_EQ(around({0, 0}), "[0,1]");
}

// From y = 3 the search crosses the hole at y = 2 and finds y = 1. When that cell is disabled, the
// search ends there with null and doesn't go on to y = 0, although that one is enabled.
TEST(Cells, AreFoundAcrossHolesButNotPastDisabledCells) {
    const Board board = BoardFrom({".", "#", ".", "."});
    Cells& cells = board->Cells();
    const Cell& top = *cells.GetAll({0, 3});
    Cell* const below = cells.GetAll({0, 1});
    EXPECT_EQ(cells.FindNextCell(top, Coord::Down, enabled), below);
    EXPECT_EQ(cells.FindNextCell(top, Coord::Up, enabled), nullptr);

    const Closed closed({{0, 1}});
    cells.RegisterDisabledCellPredicate(closed);
    EXPECT_EQ(cells.FindNextCell(top, Coord::Down, enabled), nullptr);
    EXPECT_EQ(cells.FindNextCell(top, Coord::Down, all), below);
}

TEST(Cells, KeepTheirPlaceWhenTheGridChanges) {
    const Board board = BoardFrom({"...", "..."});
    Cells& cells = board->Cells();
    const Cell* const kept = cells.GetAll({1, 0});
    const Closed closed({{0, 1}});
    cells.RegisterDisabledCellPredicate(closed);
    // Two columns and four rows: column 2 falls away, and so does the disabled cell (0,1), even
    // for a walk over all cells. The new rows have no cells until they're created.
    cells.Resize(2, 4);
    EXPECT_EQ(TextOfCells(cells.Iterate(all)), "[0,0][1,0][1,1]");
    // Cells that survive aren't moved in memory, so pointers to them stay valid.
    EXPECT_EQ(cells.GetAll({1, 0}), kept);
    // Column 2 is now outside the grid, so no cell is made there.
    EXPECT_EQ(cells.CreateCell({2, 0}), nullptr);
}

TEST(Cells, RefuseAnImpossibleSize) {
    Cells cells;
    EXPECT_EQ(cells.GetAll({0, 0}), nullptr);
    for (const Coord size : {Coord{-1, 5}, Coord{5, 1001}}) {
        try {
            cells.Resize(size.x, size.y);
            // Unlike FAIL, this doesn't leave the test, so the other size is still tried.
            ADD_FAILURE() << size.ToString();
        } catch (const std::out_of_range& error) {
            const std::string numbers =
                std::to_string(size.x) + " by " + std::to_string(size.y) + " cells";
            EXPECT_NE(std::string(error.what()).find(numbers), std::string::npos) << error.what();
        }
    }
}

// The cells span x = 1 to 4 and y = 0 to 1, which makes 4 by 2. The centre is the middle of that
// box, (1 + 4) / 2 = 2.5, not the average of the cells, which would be about 2.29.
TEST(Cells, BoundsIgnoreOuterHoles) {
    const Board board = BoardFrom({"#....", "#...#"});
    EXPECT_EQ(GetCellBounds(board->Cells()), (Vector2{4, 2}));
    EXPECT_EQ(GetBoardCentre(board->Cells()), (Vector2{2.5f, 0.5f}));
}

TEST(Cell, HoldsOnePieceOnEachLayer) {
    const Board board =
        BoardFrom({"1.", "23", "", "1 = floor + R + cover", "2 = cover", "3 = floor"});
    const auto at = [&](Coord coord) -> Cell& { return *board->Cells().GetAll(coord); };
    EXPECT_EQ(at({0, 1}).GetTopPiece()->Definition().id, "cover");
    // The cover counts as above the main layer even though the main layer of this cell is empty.
    EXPECT_TRUE(at({0, 0}).HasPieceAboveMainLayer());
    EXPECT_FALSE(at({1, 0}).HasPieceAboveMainLayer());
    EXPECT_TRUE(at({0, 1}).HasComponentInAnyLayer<BlockAttacksBelowPiece>());
    EXPECT_FALSE(at({1, 0}).HasComponentInAnyLayer<BlockAttacksBelowPiece>());
    EXPECT_TRUE(at({1, 0}).HasComponentInAnyLayerImplementing<IHealth>());

    Piece& red = board.At(0, 1);
    at({0, 1}).Attach(red);  // it's already attached, so nothing happens
    // This piece is made without a cell. Detaching it from a cell it isn't in must leave the red
    // piece alone.
    Piece& other = board->Pieces().InstantiatePiece("n");
    at({0, 1}).Detach(other);
    EXPECT_EQ(at({0, 1}).GetPiece(), &red);
    try {
        at({0, 1}).Attach(other);
        ADD_FAILURE();
    } catch (const std::logic_error& error) {
        // Both pieces have the id "n", and the main layer has number 1.
        EXPECT_STREQ(error.what(), "Attaching piece n at layer 1:[0,1] already occupied by n");
    }
}

TEST(CellTraits, AreFoundByTheirClassOrByAnInterface) {
    struct Marker {
        virtual ~Marker() = default;
    };
    struct Plain : CellTrait {};
    struct MarkedTrait : CellTrait, Marker {};
    const Plain plain;
    const MarkedTrait marked, another;
    CellTraitsCollection traits;
    traits.Add(marked);
    traits.Add(plain);
    traits.Add(another);
    // Adding a second trait of the same class replaces the first, so only two traits remain. The
    // collection returns the very object that was added, not a copy.
    EXPECT_EQ(traits.Get<MarkedTrait>(), &another);
    EXPECT_EQ(traits.GetImplementation<Marker>(), &another);
    EXPECT_EQ(traits.Iterate().size(), 2u);
    // Only the exact class of a trait counts here, not its base class.
    EXPECT_FALSE(traits.Has<CellTrait>());
    traits.Remove<MarkedTrait>();
    // Removing a trait by its class also ends the lookup through its interface.
    EXPECT_FALSE(traits.HasImplementation<Marker>());
    EXPECT_TRUE(traits.Has<Plain>());
}
