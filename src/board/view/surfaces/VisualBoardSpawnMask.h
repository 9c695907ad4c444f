// Hides new pieces until they have come in under the board's edge.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "engine/draw/visible.h"

struct ISpawnerSystem;
struct Picture;

class VisualBoardSpawnMask : public VisualSystem, public IVisible {
public:
    void Members(MemberList& m) override { m("shade", shade_); }
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void Draw(DrawList& list) override;
    Sorting SortingPlace() const override { return {0, -1}; }

    void EnableSpawnMask() { SetEnabled(true); }
    void DisableSpawnMask() { SetEnabled(false); }

private:
    void CellsOnEnabledCellsChanged();
    void PieceCreated(const Piece& piece, VisualPiece& look);

    GameBoard* gameBoard_ = nullptr;
    const ISpawnerSystem* spawnerSystem_ = nullptr;
    const Picture* shade_ = nullptr;  // lies on the cells behind the edge
    std::vector<Coord> entries_;      // cells into which pieces come from behind it
    Connection enabledCellsChanged_, pieceCreated_;
};

// On a new piece, until it is all there: only what lies below the edge is seen.
class BehindSpawnMask : public Component, public IDrawScope {
public:
    void ComeInto(Coord cell, VisualBoardSpawnMask& mask);
    void OnUpdate() override;
    void Hand(DrawScope& scope) override;

private:
    Ref<VisualBoardSpawnMask> mask_;
    float restingHeight_ = 0;
};
