#include "GravityBlockerTracker.h"

#include "Gravity.h"
#include "board/model/Pieces.h"

#include <algorithm>

GravityBlockerTracker::GravityBlockerTracker(Pieces& pieces)
    : cells_(pieces.Cells()),
      gravityBlockers_(cells_),
      pieceRemoved_(
          pieces.PieceRemoved.Connect([this](const Piece& piece) { FreeCellsOf(piece); })) {
    for (const Cell& cell : cells_.Iterate(CellsFilter::AllCells))
        gravityBlockers_.Set(cell.coord, cell.HasComponentInAnyLayer<GravityBlocker>());
}

// The piece still lies in its cells, and a large one in several.
void GravityBlockerTracker::FreeCellsOf(const Piece& removed) {
    const Cell* const primary = removed.Cell();
    if (!primary) return;
    for (const Coord offset : removed.CellOccupancy()->IterateCoords()) {
        const Cell* const cell = cells_.GetAll(primary->coord + offset);
        if (!cell || !DoesCellHaveGravityBlocker(*cell)) continue;
        bool isBlocked = false;
        for (const Piece& piece : cell->IteratePieces())
            isBlocked |= &piece != &removed && piece.Has<GravityBlocker>();
        gravityBlockers_.Set(cell->coord, isBlocked);
    }
}
