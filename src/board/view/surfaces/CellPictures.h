// Draws a picture in each of its cells, or alternates between two.
#pragma once
#include "board/model/Coord.h"
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"

#include <vector>

struct Picture;

class CellPictures : public Component, public IVisible {
public:
    void Members(MemberList& m) override;
    void Draw(DrawList& list) override;
    Sorting GetSorting() const override { return {0, -1}; }

    std::vector<Coord> cells;

private:
    const Picture *even_ = nullptr, *odd_ = nullptr;
};
