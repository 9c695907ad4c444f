/*
 * Finds resting pieces that can fall and starts their falls. Each detection goes through the
 * sorted cells once for normal priority and, if there are such pieces, again for low priority. A
 * piece first has to pass quick checks of its surroundings and its own state; then the destination
 * searcher looks for a target, and the fall logic takes over. What remains afterwards is a flag
 * that tells whether a piece is waiting for a blocked cell.
 */
#include "GravityFallDetector.h"

#include "GravityBlockerTracker.h"
#include "GravityDestinationSearcher.h"
#include "GravityFallLogic.h"
#include "board/level/Traits.h"
#include "board/model/SwappedState.h"

// A piece without Gravity has neither priority, so both passes skip it.
bool GravityFallDetector::HasPriority(const Piece& piece, GravityPriority priority) {
    const auto* const gravity = piece.Definition().GetComponent<Gravity>();
    return gravity && gravity->priority == priority;
}

GravityFallDetector::GravityFallDetector(Pieces& pieces, const std::vector<Cell*>& sortedCells,
                                         GravityDestinationSearcher& destinationSearcher,
                                         GravityFallLogic& fallLogic,
                                         const GravityBlockerTracker& blockers,
                                         const IGravityCellsFilter& gravityCellsFilter,
                                         bool diagonalEnabled)
    : cells_(pieces.Cells()),
      lowPriorityPieces_(
          pieces, [](const Piece& piece) { return HasPriority(piece, GravityPriority::Low); }),
      sortedCells_(sortedCells),
      destinationSearcher_(destinationSearcher),
      fallLogic_(fallLogic),
      blockers_(blockers),
      gravityCellsFilter_(gravityCellsFilter),
      diagonalEnabled_(diagonalEnabled) {}

void GravityFallDetector::DetectFalls() {
    // Reset once for both passes, since either of them may set it.
    isAnyWaiting_ = false;
    DetectFalls(GravityPriority::Normal);
    if (lowPriorityPieces_.Count() > 0) DetectFalls(GravityPriority::Low);
}

void GravityFallDetector::DetectFalls(GravityPriority priority) {
    for (std::size_t i = 0; i < sortedCells_.size(); ++i) {  // the list may change meanwhile
        const Cell& cell = *sortedCells_[i];
        Piece* const piece = cell.GetPiece();
        // The test of the cells below comes first because it rejects nearly all pieces at rest.
        if (piece && ShouldFall(*piece, cell) && HasPriority(*piece, priority) &&
            PieceCanFall(*piece))
            DetectFall(*piece);
    }
}

// A new piece moves into its cell even if it can't fall any further.
bool GravityFallDetector::ShouldFall(const Piece& piece, const Cell& cell) const {
    return !destinationSearcher_.AreCellsBelowTaken(cell) ||
           piece.States().HasState<TopSpawnState>();
}

bool GravityFallDetector::PieceCanFall(const Piece& piece) const {
    const Cell* const cell = piece.Cell();
    // A piece that is already falling is busy, so no second fall is started for it here.
    return cell && piece.Has<Gravity>() && !piece.IsBusy() &&
           !piece.States().HasState<SwappedState>() &&
           !piece.States().HasState<GravityBlockState>() &&
           !blockers_.DoesCellHaveGravityBlocker(*cell) &&
           gravityCellsFilter_.CanCellBeUsedForGravity(cell);
}

// Relies on the checks in DetectFalls: the piece must be in a cell and have Gravity, as both are
// used without another test.
void GravityFallDetector::DetectFall(Piece& piece) {
    const Coord from = piece.Cell()->coord;
    const bool allowSideways =
        diagonalEnabled_ && piece.Definition().GetComponent<Gravity>()->allowDiagonal;
    // Starting with the piece's own cell makes a blocked target visible. If a piece at (2,5) could
    // fall to (2,4) but a timed block is there, the search returns false with (2,4), and the piece
    // counts as waiting. With nowhere to go, the target stays (2,5) and nothing happens.
    Coord target = from;
    if (destinationSearcher_.TryFindDestination(piece, target, allowSideways))
        fallLogic_.StartFallLogic(piece, from, target);
    else if (piece.States().HasState<TopSpawnState>())  // it only moves into its cell
        fallLogic_.StartFallLogic(piece, from + Coord::Up, from, {}, FindFallBelow(piece));
    else if (target != from)  // there is a cell to fall into, but it's blocked for a while
        isAnyWaiting_ = true;
}

// The fall of the next piece below, if it's falling and nothing separates the two.
const GravityBusyState* GravityFallDetector::FindFallBelow(const Piece& piece) const {
    // Starts at the piece's own cell so that a trait there which blocks the way down also ends the
    // search. The first other piece decides: if it's at rest, the result is null, even if pieces
    // further down are falling.
    for (const Cell* cell = piece.Cell();
         cell && !cell->Traits().Has<CellTraitBlockDownwardsGravity>();
         cell = cells_.FindNextCell(*cell, Coord::Down, CellsFilter::OnlyEnabledCells))
        if (const Piece* const below = cell->GetPiece(); below && below != &piece)
            return below->Busyness().Get<GravityBusyState>();
    return nullptr;
}
