// The cells that hold a gravity blocker from the start of the board. What blocks a cell later
// doesn't count.
#pragma once
#include "board/model/PerCell.h"
#include "board/model/fwd.h"

class GravityBlockerTracker {
public:
    explicit GravityBlockerTracker(Pieces& pieces);
    GravityBlockerTracker(const GravityBlockerTracker&) = delete;

    bool DoesCellHaveGravityBlocker(const Cell& cell) const {
        return gravityBlockers_.Get(cell.coord);
    }

private:
    void FreeCellsOf(const Piece& changed);

    const Cells& cells_;
    PerCell<bool> gravityBlockers_;
    Connection pieceRemoved_, pieceAdded_;
};
