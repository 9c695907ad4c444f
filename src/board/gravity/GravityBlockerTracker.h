// The cells that hold a gravity blocker from the start of the board. What blocks a cell later
// doesn't count.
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
    // A blocker of the first hour. On boards that scroll it takes its cells along.
    struct Known {
        const Piece* piece;
        Coord at;
        Connection moved;
    };

    void FreeCellsOf(const Piece& changed);
    void Follow(Known& blocker);

    const Cells& cells_;
    PerCell<bool> gravityBlockers_;
    std::deque<Known> blockers_;
    Connection pieceRemoved_, pieceAdded_;
};
