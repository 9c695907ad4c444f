#include "GravityFallDetector.h"

#include "GravityBlockerTracker.h"
#include "GravityDestinationSearcher.h"
#include "GravityFallLogic.h"
#include "board/level/Traits.h"
#include "board/matching/SwappedState.h"

GravityFallDetector::GravityFallDetector(const Cells& cells, const std::vector<Cell*>& sortedCells,
                                         GravityDestinationSearcher& destinationSearcher,
                                         GravityFallLogic& fallLogic,
                                         const GravityBlockerTracker& blockers,
                                         const IGravityCellsFilter& gravityCellsFilter,
                                         bool diagonalEnabled)
    : cells_(cells),
      sortedCells_(sortedCells),
      destinationSearcher_(destinationSearcher),
      fallLogic_(fallLogic),
      blockers_(blockers),
      gravityCellsFilter_(gravityCellsFilter),
      diagonalEnabled_(diagonalEnabled) {}

void GravityFallDetector::DetectFalls() {
    DetectFalls(GravityPriority::Normal);
    DetectFalls(GravityPriority::Low);
}

void GravityFallDetector::DetectFalls(GravityPriority priority) {
    for (std::size_t i = 0; i < sortedCells_.size(); ++i) {  // others may open cells meanwhile
        Piece* const piece = sortedCells_[i]->GetPiece();
        const auto* const gravity = piece ? piece->Definition().GetComponent<Gravity>() : nullptr;
        if (gravity && gravity->priority == priority && PieceCanFall(*piece))
            DetectFall(*piece, *gravity);
    }
}

bool GravityFallDetector::PieceCanFall(const Piece& piece) const {
    const Cell* const cell = piece.Cell();
    return cell && piece.Has<Gravity>() && !piece.IsBusy() &&
           !piece.States().HasState<SwappedState>() &&
           !piece.States().HasState<GravityBlockState>() &&
           !blockers_.DoesCellHaveGravityBlocker(*cell) &&
           gravityCellsFilter_.CanCellBeUsedForGravity(cell);
}

void GravityFallDetector::DetectFall(Piece& piece, const Gravity& gravity) {
    const Coord from = piece.Cell()->coord;
    Coord target;
    if (destinationSearcher_.TryFindDestination(piece, target,
                                                diagonalEnabled_ && gravity.allowDiagonal))
        fallLogic_.StartFallLogic(piece, from, target);
    else if (piece.States().HasState<TopSpawnState>())  // it comes in, and goes no further
        fallLogic_.StartFallLogic(piece, from + Coord::Up, from, {}, FindFallBelow(piece));
}

// The next piece below, if nothing keeps the two apart and it is falling.
const GravityBusyState* GravityFallDetector::FindFallBelow(const Piece& piece) const {
    for (const Cell* cell = piece.Cell();
         cell && !cell->Traits().Has<CellTraitBlockDownwardsGravity>();
         cell = cells_.FindNextCell(*cell, Coord::Down, CellsFilter::OnlyEnabledCells))
        if (const Piece* const below = cell->GetPiece(); below && below != &piece)
            return below->Busyness().Get<GravityBusyState>();
    return nullptr;
}
