/*
 * Copies the colours of matchable pieces into a bordered array and flood fills it there. Read must
 * run again whenever the board changes, as nothing else updates the array. TakeGroup uses up the
 * colours it visits, while FindGroupAfterSwap puts them back.
 */
#include "ColourGrid.h"

#include "Matchable.h"
#include "board/attacks/Power.h"
#include "board/model/Cells.h"

// ClusterUtility decides by the same rules whether a swap makes a match, except that it includes
// busy pieces. If you change only one of them, players can make swaps that match nothing.
static bool IsValidForMatching(const Cell& cell, const Piece& piece) {
    return piece.Has<Matchable>() && !piece.Has<Power>() &&
           !cell.HasComponentInAnyLayer<MatchBlocker>() && !piece.Busyness().BlocksClusters();
}

void ColourGrid::Read(const Cells& cells) {
    // One border column serves both sides, because the place after a row's last cell is the border
    // of the next row. With 3 columns the width is 4: the cell (2, 0) is place 7, and place 8 is
    // (-1, 1).
    width_ = cells.Columns() + 1;
    colours_.assign(std::size_t(width_ * (cells.Rows() + 2)), noColour);
    group_.resize(colours_.size());
    for (const Cell& cell : cells.Iterate(CellsFilter::OnlyEnabledCells)) {
        const Piece* const piece = cell.GetPiece();
        if (piece && IsValidForMatching(cell, *piece))
            colours_[std::size_t(IndexOf(cell.coord))] = short(ColorableState::TryGetColour(piece));
    }
}

std::span<int> ColourGrid::TakeGroup(int start) {
    short* const colours = colours_.data();
    int* const group = group_.data();
    const int sides[] = {-1, width_, 1, -width_};
    // The start must have a colour, or the fill would spread through the border and out of the
    // array. Colours are removed as places are added, so none is added twice and group_ can't
    // overflow.
    const short colour = std::exchange(colours[start], noColour);
    std::size_t count = 0;
    group[count++] = start;
    // The group is its own queue: the loop ends when no place has added another.
    for (std::size_t i = 0; i < count; ++i) {
        for (const int side : sides) {
            const int next = group[i] + side;
            if (colours[next] != colour) continue;
            colours[next] = noColour;
            group[count++] = next;
        }
    }
    return {group, count};
}

std::span<const Coord> ColourGrid::FindGroupAfterSwap(Coord from, Coord to) {
    coords_.clear();
    short& moved = colours_[std::size_t(IndexOf(from))];
    short& partner = colours_[std::size_t(IndexOf(to))];
    const short colour = moved;
    if (colour == noColour || colour == partner) return {};  // no group, or nothing changes
    std::swap(moved, partner);
    // Restores the colours that TakeGroup removed. This must be done before the swap is undone, or
    // the moved colour would be lost.
    for (const int place : TakeGroup(IndexOf(to))) {
        colours_[std::size_t(place)] = colour;
        coords_.push_back(CoordAt(place));
    }
    std::swap(moved, partner);
    return coords_;
}
