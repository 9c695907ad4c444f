#include "CellPictures.h"

#include "engine/draw/picture.h"

void CellPictures::Members(MemberList& m) {
    m("even", even_);
    m("odd", odd_);
}

void CellPictures::Draw(DrawList& list) {
    for (const Coord cell : cells)
        if (const Picture* const picture = (cell.x + cell.y) % 2 ? odd_ : even_)
            DrawPicture(list, *picture, {float(cell.x) - 0.5f, float(cell.y) - 0.5f, 1, 1});
}
