/*
 * Adds a second way to fall for scrolling boards: a piece may also move to the next enabled cell
 * against the scroll direction. The system supplies its own searcher and fall detector through the
 * Create methods, and the detector starts scrolling falls before it runs the usual detection. The
 * level data must be loaded before the Create methods run, since they read featureData_ without a
 * check.
 */
#include "ScrollingBoardGravity.h"

#include "board/gravity/DiagonalGravityRules.h"
#include "board/gravity/GravityUtility.h"
#include "board/level/LevelData.h"
#include "board/level/ScrollingLevelFeatureData.h"
#include "board/model/Pieces.h"
#include "board/systems/IGameBoard.h"

// ---------------------------------------------------------------- destinations
ScrollingBoardGravityDestinationSearcher::ScrollingBoardGravityDestinationSearcher(
    Coord scrollDirection, const TimedCellGravityBlocks& timedBlocks, const Cells& cells,
    const Modifiers& gravityModifiers, const IGravityCellsFilter& cellsFilter,
    const IDiagonalGravityRules& diagonalGravityRules)
    : GravityDestinationSearcher(cells, timedBlocks, gravityModifiers, cellsFilter,
                                 diagonalGravityRules),
      scrollDirection_(scrollDirection),
      timedBlocks_(timedBlocks),
      cells_(cells),
      cellsFilter_(cellsFilter) {}

// An ordinary destination wins. The scrolling one is only tried for a piece that already has a
// GravityBusyState; other pieces get theirs from the fall detector, which asks for it directly.
bool ScrollingBoardGravityDestinationSearcher::TryFindDestination(Piece& piece, Coord& target,
                                                                  bool allowSideways) {
    return GravityDestinationSearcher::TryFindDestination(piece, target, allowSideways) ||
           (piece.Busyness().Get<GravityBusyState>() && TryFindScrollingDestination(piece, target));
}

// Also counts the cell behind as one below. If the board scrolls by (0, 1), the cell behind (3, 5)
// is (3, 4); while that exists without a piece in its main layer, the answer is false, whatever
// the base class finds.
bool ScrollingBoardGravityDestinationSearcher::AreCellsBelowTaken(const Cell& cell) const {
    const Cell* const behind = cells_.GetAll(cell.coord - scrollDirection_);
    return (!behind || behind->HasPieceInMainLayer()) &&
           GravityDestinationSearcher::AreCellsBelowTaken(cell);
}

bool ScrollingBoardGravityDestinationSearcher::TryFindScrollingDestination(const Piece& piece,
                                                                           Coord& target) const {
    const Cell* const from = piece.Cell();
    if (!from) return false;
    const Cell* const behind =
        cells_.FindNextCell(*from, -scrollDirection_, CellsFilter::OnlyEnabledCells);
    // CanFallIntoCell has to come first and turn down null, as the second test dereferences the
    // cell. That test leaves the cell to a piece above it that can drop into it.
    if (!GravityUtility::CanFallIntoCell(behind, cellsFilter_) || HasCallThatCanFallAbove(*behind))
        return false;
    // Written even if a timed block then makes the result false, so callers may use the target
    // only after true.
    target = behind->coord;
    return !timedBlocks_.IsCellGravityBlocked(target);
}

// Whether a piece above the cell can fall, because there is an empty cell below it.
bool ScrollingBoardGravityDestinationSearcher::HasCallThatCanFallAbove(const Cell& cell) const {
    // The walk starts at the cell itself and goes up. Empty, empty, piece with Gravity gives true;
    // a full column gives false, as no gap was passed. A piece without Gravity doesn't end the
    // search, so one that can fall further up still counts.
    bool hasPassedEmptyCell = false;
    const auto above = [this](const Cell& from) {
        return cells_.FindNextCell(from, Coord::Up, CellsFilter::OnlyEnabledCells);
    };
    for (const Cell* next = &cell; next; next = above(*next)) {
        const Piece* const piece = next->GetPiece();
        if (!piece)
            hasPassedEmptyCell = true;
        else if (hasPassedEmptyCell && piece->Has<Gravity>())
            return true;
    }
    return false;
}

// ---------------------------------------------------------------- falls
void ScrollingBoardGravityFallDetector::DetectFalls(GravityPriority priority) {
    // Scrolling falls come before the usual ones, so a piece that could do both gets the scrolling
    // fall first.
    for (std::size_t i = 0; i < sortedCells_.size(); ++i) {
        const Cell& cell = *sortedCells_[i];
        Piece* const piece = cell.GetPiece();
        Coord target;
        // The search must stay last in this condition: it fills in the target, which is only used
        // if all the tests pass.
        if (piece && !searcher_.AreCellsBelowTaken(cell) && HasPriority(*piece, priority) &&
            PieceCanFall(*piece) && searcher_.TryFindScrollingDestination(*piece, target))
            fallLogic_.StartFallLogic(*piece, cell.coord, target);
    }
    GravityFallDetector::DetectFalls(priority);
}

// ---------------------------------------------------------------- the system
void ScrollingBoardGravitySystem::LoadLevelData(const LevelData& levelData) {
    featureData_ = levelData.GetData<ScrollingLevelFeatureData>();
}

// Without diagonal gravity, the rules are replaced by an object that stands for none, because the
// searcher takes them by reference and needs one either way.
std::unique_ptr<IDiagonalGravityRules> ScrollingBoardGravitySystem::CreateDiagonalGravityRules() {
    if (featureData_->allowDiagonalGravity) return GravitySystem::CreateDiagonalGravityRules();
    return std::make_unique<DisabledDiagonalGravityRules>();
}

std::unique_ptr<GravityDestinationSearcher> ScrollingBoardGravitySystem::CreateDestinationSearcher(
    const TimedCellGravityBlocks& timedBlocks,
    const GravityDestinationSearcher::Modifiers& gravityModifiers,
    const IGravityCellsFilter& cellsFilter, const IDiagonalGravityRules& diagonalGravityRules) {
    // The scroll direction is handed over here, so the level data has to be there by now.
    return std::make_unique<ScrollingBoardGravityDestinationSearcher>(
        featureData_->DirectionCoord(), timedBlocks, gameBoard_.Cells(), gravityModifiers,
        cellsFilter, diagonalGravityRules);
}

std::unique_ptr<GravityFallDetector> ScrollingBoardGravitySystem::CreateGravityFallDetector(
    const std::vector<Cell*>& sortedCells, GravityDestinationSearcher& destinationSearcher,
    ::GravityFallLogic& fallLogic, const GravityBlockerTracker& blockers) {
    // The cast relies on CreateDestinationSearcher, which makes this very type. If that one
    // changes, this must change with it. The detector needs the type for
    // TryFindScrollingDestination, which it calls past the check for a GravityBusyState.
    return std::make_unique<ScrollingBoardGravityFallDetector>(
        gameBoard_.Pieces(), sortedCells,
        static_cast<ScrollingBoardGravityDestinationSearcher&>(destinationSearcher), fallLogic,
        blockers, GravityCellsFilter());
}
