// Hides new pieces until they come in from under the board's edge, and pieces while they are inside
// a portal or behind a hole in the board.
#pragma once
#include "BoardSurroundMaskMesh.h"
#include "CellPictures.h"
#include "board/view/board/VisualBoard.h"

struct IPortalSystem;
struct ISpawnerSystem;

class VisualBoardSpawnMask : public VisualSystem {
public:
    void Members(MemberList& m) override { m("shade", shade_); }
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;

    void EnableSpawnMask() { SetEnabled(true); }
    void DisableSpawnMask() { SetEnabled(false); }
    const VisualBoard& Board() const { return *visualBoard_; }
    const BoardSurroundMaskMesh& BoardSurround() const { return boardSurround_; }
    bool HasPortals() const { return hasPortals_; }

private:
    void CellsOnEnabledCellsChanged();
    void OnPieceCreated(const Piece& piece, VisualPiece& look);

    GameBoard* gameBoard_ = nullptr;
    const VisualBoard* visualBoard_ = nullptr;
    const ISpawnerSystem* spawnerSystem_ = nullptr;
    const IPortalSystem* portalSystem_ = nullptr;
    bool hasPortals_ = false;
    Ref<CellPictures> shade_;        // drawn where new pieces come in
    std::vector<Coord> entryCells_;  // the cells that new pieces enter from above
    BoardSurroundMaskMesh boardSurround_;
    Connection enabledCellsChanged_, pieceCreated_;
};

// A component of each piece that clips it at the mask.
class BehindSpawnMask : public Component, public IDrawScope {
public:
    void SetMask(VisualBoardSpawnMask& mask) { mask_ = mask; }
    void ApplyTo(DrawScope& scope) override;

private:
    Ref<VisualBoardSpawnMask> mask_;
};
