/*
 * Collects the coordinates of the board's cells, leaving out those that its IVisibleCellsFilter
 * rejects; without such a system, every cell counts as visible.
 */
#include "VisibleCells.h"

#include "board/elements/IScrollingBoardSystem.h"
#include "board/game/GameBoard.h"

std::vector<Coord> GetVisibleCells(GameBoard& gameBoard) {
    const auto* const filter = gameBoard.GetSystem<IVisibleCellsFilter>();
    std::vector<Coord> visible;
    for (const Cell& cell : gameBoard.Cells().Iterate(CellsFilter::AllCells))
        if (!filter || filter->IsCellVisible(cell)) visible.push_back(cell.coord);
    return visible;
}
