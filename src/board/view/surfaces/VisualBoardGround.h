// The board below its pieces: a rim around the cells, and a tile in each of them.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "engine/draw/visible.h"

struct Picture;

class VisualBoardGround : public VisualSystem, public IVisible {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void Draw(DrawList& list) override;
    Sorting SortingPlace() const override { return {0, -1}; }

private:
    // Where the corner between four cells lies, and which of them are there: 1 lower left, 2 lower
    // right, 4 upper left, 8 upper right.
    struct Corner {
        Vector2 place;
        int cells;
    };
    const Picture *ground_ = nullptr, *evenTile_ = nullptr, *oddTile_ = nullptr;
    std::vector<Corner> corners_;
    std::vector<Coord> cells_;
};
