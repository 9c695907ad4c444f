#include "GravityBlockerTracker.h"

#include "Gravity.h"
#include "board/model/Pieces.h"

#include <algorithm>

GravityBlockerTracker::GravityBlockerTracker(Pieces& pieces)
    : cells_(pieces.Cells()),
      gravityBlockers_(cells_),
      pieceRemoved_(
          pieces.PieceRemoved.Connect([this](const Piece& piece) { FreeCellsOf(piece); })),
      pieceAdded_(pieces.PieceAdded.Connect([this](const Piece& piece) { FreeCellsOf(piece); })) {
    for (const Cell& cell : cells_.Iterate(CellsFilter::AllCells))
        gravityBlockers_.Set(cell.coord, cell.HasComponentInAnyLayer<GravityBlocker>());
}

// A removed piece still lies in its cells, and a large one in several. One that has made room for
// another before that, as a chest does, is missed: then it's the new piece that frees the cell.
void GravityBlockerTracker::FreeCellsOf(const Piece& changed) {
    const Cell* const primary = changed.Cell();
    if (!primary) return;
    for (const Coord offset : changed.CellOccupancy()->IterateCoords()) {
        const Cell* const cell = cells_.GetAll(primary->coord + offset);
        if (!cell || !DoesCellHaveGravityBlocker(*cell)) continue;
        bool isBlocked = false;
        for (const Piece& piece : cell->IteratePieces())
            isBlocked |= &piece != &changed && piece.Has<GravityBlocker>();
        gravityBlockers_.Set(cell->coord, isBlocked);
    }
}
