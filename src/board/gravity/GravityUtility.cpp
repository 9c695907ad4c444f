/*
 * Answers whether a cell can take a piece, and whether a stack is in motion.
 */
#include "GravityUtility.h"

#include "Gravity.h"
#include "IGravitySystem.h"
#include "board/model/Cell.h"

// A null target counts as no room. Only pieces in the main layer take up the cell.
bool GravityUtility::CanFallIntoCell(const Cell* target, const IGravityCellsFilter& filter) {
    return target && !target->HasPieceInMainLayer() && filter.CanCellBeUsedForGravity(target);
}

bool GravityUtility::IsPieceOrPieceBelowFalling(const Piece& piece) {
    const BoardLayer layer = piece.Definition().boardLayer;
    for (const Piece* next = &piece; next;) {
        if (next->Busyness().Get<GravityBusyState>()) return true;
        const Cell* const cell = next->Cell();
        // The walk ends at the first disabled cell or gap, so falls below it don't count.
        const Cell* const below =
            cell ? cell->GetNeighbor(Coord::Down, CellsFilter::OnlyEnabledCells) : nullptr;
        next = below ? below->GetPiece(layer) : nullptr;
    }
    return false;
}
