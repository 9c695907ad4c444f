/*
 * Swaps the main piece of a cell for a new one, at once, after a delay, or in a randomly chosen
 * cell. Each path ends in the free function ReplacePiece, which handles goals and removal. Delayed
 * swaps are counted by piece id while they wait, and spawning code can read that count through
 * GetScheduledPiecesCounter.
 */
#include "PiecesReplacerSystem.h"

#include "ReplacePiece.h"
#include "board/goals/IGoalsTracker.h"
#include "board/matching/BoosterSettings.h"
#include "board/model/Pieces.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "foundation/random/random.h"

PiecesReplacerSystem::PiecesReplacerSystem(IGameBoard& gameBoard)
    : gameBoard_(gameBoard), boostersRandom_(gameBoard.CreateAttemptRandom()) {}

PiecesReplacerSystem::~PiecesReplacerSystem() = default;

Piece* PiecesReplacerSystem::ReplacePiece(std::string_view newPieceId, Cell& target) {
    return ::ReplacePiece(gameBoard_.Pieces(), newPieceId, target.coord);
}

// ---------------------------------------------------------------- after a delay
Routine PiecesReplacerSystem::ReplacePieceAfterDelay(std::string newPieceId, Cell& target,
                                                     std::function<void()> onPieceRemoved,
                                                     float delay) {
    return ReplaceLater(std::move(newPieceId), &target, std::move(onPieceRemoved), delay);
}

// The id and the callback are taken by value because the coroutine goes on after its caller has
// returned, when references to them could dangle. The cell is held by pointer, so it has to exist
// until the delay is over.
Routine PiecesReplacerSystem::ReplaceLater(std::string newPieceId, Cell* target,
                                           std::function<void()> onPieceRemoved, float delay) {
    ++scheduledPieces_[newPieceId];
    // Two pending swaps to the same id make the count 2, and each exit takes off its own 1. The
    // handler captures this, so the system must outlive the routine.
    co_yield OnExit([this, newPieceId] { --scheduledPieces_[newPieceId]; });
    co_yield BoardTime::Wait(delay);
    ::ReplacePiece(gameBoard_.Pieces(), newPieceId, target->coord, onPieceRemoved);
}

int PiecesReplacerSystem::GetScheduledPiecesCounter(std::string_view pieceId) const {
    const auto found = scheduledPieces_.find(pieceId);
    // Looking up with find keeps unknown ids out of the map. An id whose swaps are all done stays
    // in it with the count 0.
    return found == scheduledPieces_.end() ? 0 : found->second;
}

// ---------------------------------------------------------------- in a random cell
void PiecesReplacerSystem::ReplaceRandomPieceForBooster(std::string_view boosterPieceId) {
    const auto* const settings = gameBoard_.Setup().Get<BoosterSettings>();
    if (!settings) return;
    if (Cell* const cell = GetRandomFilteredCell(settings->cellsFinderFilters, *boostersRandom_))
        ReplacePiece(boosterPieceId, *cell);
}

Cell* PiecesReplacerSystem::GetRandomFilteredCell(const CellsFinderFilters& filters,
                                                  IRandom& random) {
    std::vector<Cell*> enabled;
    for (Cell& cell : gameBoard_.Cells().Iterate(CellsFilter::OnlyEnabledCells))
        enabled.push_back(&cell);
    // The filters need the goals tracker to judge cells, so the board must have that system.
    return GetRandomCell(filters.FindCells(enabled, *gameBoard_.GetSystem<IGoalsTracker>()),
                         random);
}

Cell* PiecesReplacerSystem::GetRandomCell(const std::vector<Cell*>& possibleCells,
                                          IRandom& random) {
    if (possibleCells.empty()) return nullptr;
    // Range has to leave out its upper bound here: with 3 cells, only 0, 1 and 2 are valid
    // indexes.
    return possibleCells[std::size_t(random.Range(0, int(possibleCells.size())))];
}
