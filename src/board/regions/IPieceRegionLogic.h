// Of pieces that goals want: whether one keeps its region open. Those without it always do.
#pragma once

class Piece;

struct IPieceRegionLogic {
    virtual ~IPieceRegionLogic() = default;
    virtual bool PieceIsBlockingRegionAdvance(const Piece& piece) const = 0;
};
