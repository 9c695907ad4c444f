#include "VisualBoardSpawnMask.h"

#include "VisibleCells.h"
#include "board/elements/IPortalSystem.h"
#include "board/game/GameBoard.h"
#include "board/spawning/ISpawnerSystem.h"
#include "board/view/board/VisualPiece.h"

#include <algorithm>

static bool Contains(const std::vector<Coord>& cells, Coord at) {
    return std::ranges::find(cells, at) != cells.end();
}

void VisualBoardSpawnMask::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    gameBoard_ = &gameBoard;
    spawnerSystem_ = gameBoard.GetSystem<ISpawnerSystem>();
    portalSystem_ = gameBoard.GetSystem<IPortalSystem>();
    enabledCellsChanged_ =
        gameBoard.Cells().EnabledCellsChanged.Connect([this] { CellsOnEnabledCellsChanged(); });
    CellsOnEnabledCellsChanged();
    for (const Piece& piece : gameBoard.Pieces().IteratePieces(CellsFilter::AllCells))
        if (VisualPiece* const look = visualBoard.GetVisualPiece(piece))
            look->Owner().Add<BehindSpawnMask>().SetMask(*this);
    pieceCreated_ = visualBoard.VisualPieceCreated.Connect(
        [this](Piece& piece, VisualPiece& look) { PieceCreated(piece, look); });
}

// Where pieces come out of another cell, nothing hides them.
void VisualBoardSpawnMask::CellsOnEnabledCellsChanged() {
    const std::vector<Coord> occupants = GetVisibleCells(*gameBoard_);
    std::vector<Coord> maskPoints;
    entries_.clear();
    if (spawnerSystem_) {
        maskPoints = spawnerSystem_->BuildSpawnMaskPoints();
        for (const Coord point : maskPoints)
            if (!Contains(occupants, point))
                entries_.push_back(point + spawnerSystem_->SpawnDirection());
    }
    if (portalSystem_)
        for (const Cell& cell : gameBoard_->Cells().Iterate(CellsFilter::AllCells))
            if (portalSystem_->IsPortal(cell) && !Contains(maskPoints, cell.coord))
                for (const Coord side : {Coord::Down, Coord::Up})
                    maskPoints.push_back(cell.coord + side);
    boardSurround_.Build(occupants, maskPoints);
    if (shade_) shade_->cells = entries_;
}

void VisualBoardSpawnMask::PieceCreated(const Piece& piece, VisualPiece& look) {
    look.Owner().Add<BehindSpawnMask>().SetMask(*this);
    if (piece.Cell() && Contains(entries_, piece.Cell()->coord)) look.ComeFromAbove();
}

// What flies over the board lies in front of the mask.
void BehindSpawnMask::Hand(DrawScope& scope) {
    const Vector3 place = Owner().position;
    if (place.z < 0 || !mask_ || !mask_->Running()) return;
    if (const auto seen = mask_->BoardSurround().FindSeenPart(Vector2(place)))
        scope.ClipBelow(*seen);
}
