// The colours by which the cells of a board match, as plain numbers side by side: for searches that
// would otherwise go from piece to piece.
#pragma once
#include "board/model/Coord.h"

#include <span>
#include <vector>

class Cells;

// Each cell has a place in it. A border of places without a colour runs around the grid.
class ColourGrid {
public:
    // Power pieces have no colour here, falling pieces do.
    void Read(const Cells& cells);

    int PlaceCount() const { return int(colours_.size()); }
    int PlaceOf(Coord at) const { return at.x + 1 + (at.y + 1) * width_; }
    Coord CoordAt(int place) const { return {place % width_ - 1, place / width_ - 1}; }
    bool HasColour(int place) const { return colours_[std::size_t(place)] != noColour; }

    // The places that hang together with one, which lose their colour by it. Valid until the next
    // call.
    std::span<int> TakeGroup(int start);

    // The cells that would hang together with the piece that a swap brings from one to the other.
    std::span<const Coord> FindGroupAfterSwap(Coord from, Coord to);

private:
    static constexpr short noColour = -1;

    std::vector<short> colours_;
    std::vector<int> group_;  // room for the places of a group
    RecycledList<Coord> coords_;
    int width_ = 0;  // one column is the border of both sides
};
