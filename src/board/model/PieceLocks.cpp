#include "PieceLocks.h"

#include "Cells.h"
#include "foundation/collections/contains.h"

void PieceLocks::LockPiece(Piece* piece) {
    if (!piece || Contains(lockedPieces_, piece)) return;
    piece->Busyness().TryAcquireLock(*this);
    lockedPieces_.push_back(piece);
}

void PieceLocks::UnlockPiece(Piece* piece) {
    if (std::erase(lockedPieces_, piece)) piece->Busyness().TryReleaseLock(*this);
}

void PieceLocks::UnlockPiecesAt(Coord location, const Cells& cells) {
    if (const Cell* const cell = cells.Get(location, CellsFilter::OnlyEnabledCells))
        for (Piece& piece : cell->IteratePieces()) UnlockPiece(&piece);
}

void PieceLocks::ReleaseAllLockedPieces() {
    for (Piece* const piece : std::exchange(lockedPieces_, {}))
        piece->Busyness().TryReleaseLock(*this);
}
