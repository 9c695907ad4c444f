/*
 * Draws the rim with one picture for each point where up to four cells meet, then a tile in each
 * cell, alternating between two pictures like a chessboard. Initialize collects the corners and
 * cells, and Draw only reads these lists.
 */
#include "VisualBoardGround.h"

#include "board/game/GameBoard.h"
#include "engine/draw/picture.h"
#include "foundation/records/members.h"

namespace {
// Where the picture of each set of cells lies on the sheet, in columns and rows from its upper left
// corner.
constexpr struct {
    int column, row;
} places[] = {{3, 0}, {2, 2}, {0, 2}, {1, 2}, {2, 0}, {2, 1}, {3, 2}, {2, 3},
              {0, 0}, {3, 1}, {0, 1}, {3, 3}, {1, 0}, {0, 3}, {1, 3}, {1, 1}};
}  // namespace

void VisualBoardGround::Members(MemberList& m) {
    m("ground", ground_);
    m("evenTile", evenTile_);
    m("oddTile", oddTile_);
}

void VisualBoardGround::Initialize(GameBoard& gameBoard, VisualBoard&) {
    const Cells& cells = gameBoard.Cells();
    const auto has = [&](int x, int y) { return cells.HasCell({x, y}, CellsFilter::AllCells); };
    // Both loops go one step past the last cell, because n cells in a row have n + 1 corners.
    for (int y = 0; y <= cells.Rows(); ++y)
        for (int x = 0; x <= cells.Columns(); ++x) {
            // Example: if only the cell (0, 0) exists, the corner at x = 0, y = 0 gets 1 << 1 = 2,
            // and places[2] is column 0, row 2.
            const int around =
                has(x - 1, y) | has(x, y) << 1 | has(x - 1, y - 1) << 2 | has(x, y - 1) << 3;
            if (around) corners_.push_back({{float(x) - 0.5f, float(y) - 0.5f}, around});
        }
    for (const Cell& cell : cells.Iterate(CellsFilter::AllCells)) cells_.push_back(cell.coord);
}

void VisualBoardGround::Draw(DrawList& list) {
    // Without the rim's sheet, the tiles aren't drawn either.
    if (!ground_) return;
    for (const Corner& corner : corners_) {
        const auto [column, row] = places[corner.cells];
        DrawPicturePart(list, *ground_, {float(column) / 4, float(row) / 4, 0.25f, 0.25f},
                        {corner.place.x - 0.5f, corner.place.y - 0.5f, 1, 1});
    }
    for (const Coord cell : cells_)
        if (const Picture* const tile = (cell.x + cell.y) % 2 ? oddTile_ : evenTile_)
            DrawPicture(list, *tile, {float(cell.x) - 0.5f, float(cell.y) - 0.5f, 1, 1});
}
