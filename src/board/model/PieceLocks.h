// The pieces that an effect holds until it hits them. The destructor releases those that are left.
#pragma once
#include "PieceBusyness.h"

class Cells;
class Piece;

class PieceLocks final : public ILockOwner {
public:
    PieceLocks() = default;
    PieceLocks(const PieceLocks&) = delete;
    ~PieceLocks() { ReleaseAllLockedPieces(); }

    void LockPiece(Piece* piece);  // a busy piece is listed, but not locked
    void UnlockPiece(Piece* piece);
    void UnlockPiecesAt(Coord location, const Cells& cells);
    void ReleaseAllLockedPieces();
    const RecycledList<Piece*>& IterateLockedPieces() const { return lockedPieces_; }

private:
    RecycledList<Piece*> lockedPieces_;  // in the order of locking
};
