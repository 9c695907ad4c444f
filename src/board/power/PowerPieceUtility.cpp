#include "PowerPieceUtility.h"

#include "PowerPieceStates.h"
#include "board/attacks/IAttackSystem.h"
#include "board/attacks/Power.h"
#include "board/matching/BoosterSettings.h"
#include "board/model/Pieces.h"
#include "board/spawning/IPiecesReplacer.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

PowerPieceUtility::PowerPieceUtility(IGameBoard& gameBoard, IAttackSystem& attackSystem,
                                     IPiecesReplacer& piecesReplacer)
    : gameBoard_(gameBoard),
      attackSystem_(attackSystem),
      piecesReplacer_(piecesReplacer),
      settings_(gameBoard.Setup().Get<BoosterSettings>()),
      cellsRandom_(gameBoard.AttemptSeed()),
      pieceAdded_(gameBoard.Pieces().PieceAdded.Connect([this](Piece& piece) {
          if (piece.Has<Power>()) PowerPieceCreated.Raise(piece);
      })),
      pieceHit_(attackSystem.PieceHit.Connect([this](const HitInfo& hit) {
          if (hit.piece->Has<Power>()) PowerPieceHit.Raise(*hit.piece);
      })) {}

// ---------------------------------------------------------------- placing
static Routine PlaceWithAnimation(IPowerPieceUtility* utility, std::string id,
                                  IPlacePowerPieceAnimation* animation, Cell* cell) {
    if (!cell) co_return;
    const auto now = [cell, chosen = cell->GetPiece()] {  // the board may scroll in the meantime
        const Cell* const itsCell = chosen ? chosen->Cell() : nullptr;
        return (itsCell ? itsCell : cell)->coord;
    };
    utility->HoldPiece(now(), Hold::Begin);
    co_yield OnExit([=] { utility->HoldPiece(now(), Hold::End); });
    co_yield animation->Animate(now());
    utility->PlacePowerPiece(id, now());
}

Routine PowerPieceUtility::PlacePowerPieceOfType(std::string id,
                                                 IPlacePowerPieceAnimation& animation, Cell* cell) {
    return PlaceWithAnimation(this, std::move(id), &animation, cell);
}

static bool IsHeld(const Piece& piece) {
    return piece.Busyness().Get<ReplacePieceBusyState>() != nullptr;
}

void PowerPieceUtility::HoldPiece(Coord at, Hold hold) {
    Piece* const piece = gameBoard_.Pieces().GetMainPieceAt(at, CellsFilter::AllCells);
    if (!piece || (hold == Hold::Begin ? piece->IsBusy() : !IsHeld(*piece))) return;
    if (hold == Hold::Begin)
        piece->Busyness().Set(std::make_shared<ReplacePieceBusyState>());
    else
        piece->Busyness().Clear<ReplacePieceBusyState>();
    PieceHeld.Raise(at, hold);
}

void PowerPieceUtility::PlacePowerPiece(std::string_view id, Coord at) {
    Cell* const cell = gameBoard_.Cells().Get(at, CellsFilter::OnlyEnabledCells);
    if (!cell) return;
    Piece* const old = cell->GetPiece();
    Piece* const placed = piecesReplacer_.ReplacePiece(id, *cell);
    if (old && IsHeld(*old)) old->Busyness().Clear<ReplacePieceBusyState>();
    if (placed) PowerPiecePlaced.Raise(*placed);
}

Cell* PowerPieceUtility::GetCellWithReplaceablePiece() {
    if (!settings_) return nullptr;
    return piecesReplacer_.GetRandomFilteredCell(settings_->cellsFinderFilters, cellsRandom_);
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

// Skips pieces that no hit can reach. Otherwise, the same one would be chosen for ever.
bool PowerPieceUtility::TryDetonateAPowerPiece() {
    for (const Piece* const piece : GetPowerPiecesOnBoard()) {
        const Coord at = piece->Cell()->coord;
        if (!attackSystem_.FindTarget({.hitType = HitType::Power, .at = at})) continue;
        attackSystem_.CreateAttackScope().AttackCell(at, HitType::Power);
        DetonationRequested.Raise();
        return true;
    }
    return false;
}
