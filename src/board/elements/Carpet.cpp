#include "Carpet.h"

#include "board/attacks/Health.h"
#include "board/matching/Matchable.h"
#include "board/model/Pieces.h"
#include "board/systems/IGameBoard.h"

CarpetAttackSystem::CarpetAttackSystem(IGameBoard& gameBoard)
    : gameBoard_(gameBoard),
      removed_(
          gameBoard.Pieces().PieceRemoved.Connect([this](Piece& piece) { PieceRemoved(piece); })) {}

// Pieces that are removed unharmed don't hit the carpet, unless they were busy, as in a merge.
void CarpetAttackSystem::PieceRemoved(const Piece& piece) {
    if (!piece.Has<Matchable>() || piece.Definition().boardLayer != BoardLayer::Main) return;
    const auto* const health = piece.GetState<HealthState>();
    const bool isUnharmed = !piece.IsBusy() && health && health->HitPoints() > 0;
    if (!isUnharmed) TryHitCell(piece.Cell());
}

void CarpetAttackSystem::TryHitCell(const Cell* cell) {
    Piece* const piece = cell ? cell->GetPiece(BoardLayer::Bottom) : nullptr;
    if (piece && piece->Has<Carpet>()) gameBoard_.Attacking().CreateAttackScope().DirectHit(*piece);
}

void CarpetAttackSystem::TryHitCoord(Coord at) {
    TryHitCell(gameBoard_.Cells().Get(at, CellsFilter::OnlyEnabledCells));
}
