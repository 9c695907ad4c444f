// The cells with a gravity blocker that was already there when the board started. Blockers that are
// added later don't count.
#pragma once
#include "board/model/PerCell.h"
#include "board/systems/fwd.h"

#include <deque>

class GravityBlockerTracker {
public:
    explicit GravityBlockerTracker(Pieces& pieces);
    GravityBlockerTracker(const GravityBlockerTracker&) = delete;

    bool DoesCellHaveGravityBlocker(const Cell& cell) const {
        return gravityBlockers_.Get(cell.coord);
    }

private:
    // A blocker that was there from the start. On scrolling boards, its cells move with it.
    struct Known {
        const Piece* piece;
        Coord at;
        Connection moved;
    };

    void FreeCellsOf(const Piece& changed);
    void UpdateCells(Known& blocker);

    const Cells& cells_;
    PerCell<bool> gravityBlockers_;
    std::deque<Known> blockers_;
    Connection pieceRemoved_, pieceAdded_;
};
