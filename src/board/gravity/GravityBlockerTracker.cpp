/*
 * Keeps a flag for each cell that tells whether a gravity blocker holds the pieces there. The
 * constructor sets the flags from the board as it stands. After that, a piece being added or
 * removed can only clear the flags of cells it covers, and a known blocker takes its flags along
 * when its primary cell changes.
 */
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
    for (const Piece& piece : pieces.IteratePieces(CellsFilter::AllCells)) {
        if (!piece.Has<GravityBlocker>() || !piece.Cell()) continue;
        // The handler below keeps a reference to this entry, so entries must stay where they are.
        // A deque guarantees that when growing at the end; a vector wouldn't.
        Known& blocker = blockers_.emplace_back(Known{&piece, piece.Cell()->coord, {}});
        blocker.moved =
            piece.CellOccupancy()->PrimaryCellChanged.Connect([&, this] { UpdateCells(blocker); });
    }
}

void GravityBlockerTracker::UpdateCells(Known& blocker) {
    const Cell* const now = blocker.piece->Cell();
    if (!now || now->coord == blocker.at) return;
    gravityBlockers_.Fit(cells_);
    const auto offsets = blocker.piece->CellOccupancy()->IterateCoords();
    for (const Coord offset : offsets) {
        const Cell* const left = cells_.GetAll(blocker.at + offset);
        gravityBlockers_.Set(left->coord, left->HasComponentInAnyLayer<GravityBlocker>());
    }
    // Must come after the old cells are reread, since the two areas can overlap. A blocker in
    // (4,5) and (4,6) that moves down by one rereads both, then marks (4,4) and (4,5).
    for (const Coord offset : offsets) gravityBlockers_.Set(now->coord + offset, true);
    blocker.at = now->coord;
}

// A removed piece is still in its cells at this point. If it has left them earlier to make room for
// another piece, as a chest does, the cell is freed when that piece is added.
void GravityBlockerTracker::FreeCellsOf(const Piece& changed) {
    const Cell* const primary = changed.Cell();
    if (!primary) return;
    for (const Coord offset : changed.CellOccupancy()->IterateCoords()) {
        const Cell* const cell = cells_.GetAll(primary->coord + offset);
        // Cells without a flag are skipped, which is why a blocker added later never sets one.
        if (!cell || !DoesCellHaveGravityBlocker(*cell)) continue;
        bool isBlocked = false;
        for (const Piece& piece : cell->IteratePieces())
            isBlocked |= &piece != &changed && piece.Has<GravityBlocker>();
        gravityBlockers_.Set(cell->coord, isBlocked);
    }
}
