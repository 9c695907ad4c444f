// Decides whether a piece keeps its region open if a goal needs it. Pieces without this always do.
#pragma once

class Piece;

struct IPieceRegionLogic {
    virtual ~IPieceRegionLogic() = default;
    virtual bool PieceIsBlockingRegionAdvance(const Piece& piece) const = 0;
};
