#include "PowerPieceUtility.h"

#include "PowerPieceStates.h"
#include "board/attacks/IAttackSystem.h"
#include "board/attacks/Power.h"
#include "board/boosters/BoosterSettings.h"
#include "board/model/IGameBoard.h"
#include "board/model/Pieces.h"
#include "board/spawning/IPiecesReplacer.h"
#include "foundation/fibers/routine.h"

PowerPieceUtility::PowerPieceUtility(IGameBoard& gameBoard, IAttackSystem& attackSystem,
                                     IPiecesReplacer& piecesReplacer)
    : gameBoard_(gameBoard),
      attackSystem_(attackSystem),
      piecesReplacer_(piecesReplacer),
      settings_(gameBoard.Setup().Get<BoosterSettings>()),
      pieceAdded_(gameBoard.Pieces().PieceAdded.Connect([this](Piece& piece) {
          if (piece.Has<Power>()) PowerPieceCreated.Raise(piece);
      })),
      pieceHit_(attackSystem.PieceHit.Connect([this](const HitInfo& hit) {
          if (hit.piece->Has<Power>()) PowerPieceHit.Raise(*hit.piece);
      })) {}

// ---------------------------------------------------------------- placing
// The old piece stays where it is until the new one has arrived, or never will.
static On HoldUntilExit(Piece* piece) {
    piece->Busyness().Set(std::make_shared<ReplacePieceBusyState>());
    return OnExit([piece] { piece->Busyness().Clear<ReplacePieceBusyState>(); });
}

static Routine Place(PowerPieceUtility* utility, IPiecesReplacer* replacer, std::string id,
                     IPlacePowerPieceAnimation* animation, Cell* cell) {
    if (!cell) co_return;
    if (Piece* const old = cell->GetPiece()) co_yield HoldUntilExit(old);
    co_yield animation->Animate(cell->coord);
    if (Piece* const placed = replacer->ReplacePiece(id, *cell))
        utility->PowerPiecePlaced.Raise(*placed);
}

Routine PowerPieceUtility::PlacePowerPieceOfType(std::string id,
                                                 IPlacePowerPieceAnimation& animation, Cell* cell) {
    return Place(this, &piecesReplacer_, std::move(id), &animation, cell);
}

Cell* PowerPieceUtility::GetCellWithReplaceablePiece() {
    return settings_ ? piecesReplacer_.GetRandomFilteredCell(settings_->cellsFinderFilters)
                     : nullptr;
}

// ---------------------------------------------------------------- those on the board
std::vector<Piece*> PowerPieceUtility::GetPowerPiecesOnBoard() const {
    std::vector<Piece*> found;
    for (const Cell& cell : gameBoard_.Cells().Iterate(CellsFilter::OnlyEnabledCells))
        if (Piece* const piece = cell.GetPiece(); piece && piece->Has<Power>())
            found.push_back(piece);
    return found;
}

int PowerPieceUtility::NumberOfPowerPiecesOnBoard() const {
    return int(GetPowerPiecesOnBoard().size());
}

// One below something that keeps every hit off it would be picked for ever.
bool PowerPieceUtility::TryDetonateAPowerPiece() {
    const AttackScope attacks = attackSystem_.CreateAttackScope();
    for (const Piece* const piece : GetPowerPiecesOnBoard()) {
        const Coord at = piece->Cell()->coord;
        if (!attackSystem_.FindTarget(attacks.CreateCellAttackInfo(at, HitType::Power, nullptr)))
            continue;
        attacks.AttackCell(at, HitType::Power);
        return true;
    }
    return false;
}
