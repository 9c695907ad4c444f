#include "VisualBoardSpawnMask.h"

#include "board/game/GameBoard.h"
#include "board/spawning/ISpawnerSystem.h"
#include "board/view/board/VisualPiece.h"
#include "engine/draw/picture.h"

#include <algorithm>

void VisualBoardSpawnMask::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    gameBoard_ = &gameBoard;
    spawnerSystem_ = gameBoard.GetSystem<ISpawnerSystem>();
    enabledCellsChanged_ =
        gameBoard.Cells().EnabledCellsChanged.Connect([this] { CellsOnEnabledCellsChanged(); });
    pieceCreated_ = visualBoard.VisualPieceCreated.Connect(
        [this](Piece& piece, VisualPiece& look) { PieceCreated(piece, look); });
    CellsOnEnabledCellsChanged();
}

// Where pieces come out of another cell, nothing hides them.
void VisualBoardSpawnMask::CellsOnEnabledCellsChanged() {
    entries_.clear();
    if (!spawnerSystem_) return;
    for (const Coord point : spawnerSystem_->BuildSpawnMaskPoints())
        if (!gameBoard_->Cells().GetAll(point))
            entries_.push_back(point + spawnerSystem_->SpawnDirection());
}

void VisualBoardSpawnMask::PieceCreated(const Piece& piece, VisualPiece& look) {
    const Cell* const cell = piece.Cell();
    if (!cell || std::ranges::find(entries_, cell->coord) == entries_.end()) return;
    look.ComeFromAbove();
    look.Owner().Add<BehindSpawnMask>().ComeInto(cell->coord, *this);
}

void VisualBoardSpawnMask::Draw(DrawList& list) {
    if (!shade_) return;
    for (const Coord cell : entries_)
        DrawPicture(list, *shade_, {float(cell.x) - 0.5f, float(cell.y) - 0.5f, 1, 1});
}

// ---------------------------------------------------------------- one piece
void BehindSpawnMask::ComeInto(Coord cell, VisualBoardSpawnMask& mask) {
    mask_ = mask;
    restingHeight_ = float(cell.y);
}

void BehindSpawnMask::OnUpdate() {
    if (Owner().position.y <= restingHeight_) Destroy();
}

void BehindSpawnMask::Hand(DrawScope& scope) {
    constexpr float farAway = 100;
    const float edge = restingHeight_ + 0.5f - Owner().position.y;
    if (mask_ && mask_->Running())
        scope.ClipBelow({-farAway, edge - farAway, 2 * farAway, farAway});
}
