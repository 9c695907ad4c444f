// The colours of a board's matchable pieces in one flat array, so that searches needn't look at the
// pieces themselves.
#pragma once
#include "board/model/Coord.h"

#include <span>
#include <vector>

class Cells;

// Each cell has an index in the array, called its place. The grid is surrounded by places without a
// colour.
class ColourGrid {
public:
    // Power pieces have no colour here, but falling pieces do.
    void Read(const Cells& cells);

    int CellCount() const { return int(colours_.size()); }
    int IndexOf(Coord at) const { return at.x + 1 + (at.y + 1) * width_; }
    Coord CoordAt(int place) const { return {place % width_ - 1, place / width_ - 1}; }
    bool HasColour(int place) const { return colours_[std::size_t(place)] != noColour; }

    // Returns all connected places of the same colour, and removes their colour. Valid until the
    // next call.
    std::span<int> TakeGroup(int start);

    // The cells of the group that the moved piece would belong to after the swap.
    std::span<const Coord> FindGroupAfterSwap(Coord from, Coord to);

private:
    static constexpr short noColour = -1;

    std::vector<short> colours_;
    std::vector<int> group_;  // reused for each group
    RecycledList<Coord> coords_;
    int width_ = 0;  // one more than the columns, for a border that both sides share
};
