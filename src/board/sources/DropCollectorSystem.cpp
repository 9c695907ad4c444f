/*
 * Destroys DropCollectible pieces that have arrived in a cell at the bottom end of their column.
 * Start lists these cells and watches each such piece for the end of a fall, which triggers a
 * check of the whole list. Swaps trigger the same check, and the list is rebuilt when cells open
 * or close.
 */
#include "DropCollectorSystem.h"

#include "board/elements/DropCollectible.h"
#include "board/gravity/Gravity.h"
#include "board/level/Traits.h"
#include "board/matching/BoardInput.h"
#include "board/model/Pieces.h"

DropCollectorSystem::DropCollectorSystem(Cells& cells, Pieces& pieces, BoardInput& input)
    : cells_(cells), pieces_(pieces) {
    connections_.push_back(input.OnSwap.Connect([this](const auto&...) { CheckForCollection(); }));
}

void DropCollectorSystem::Start() {
    connections_.push_back(
        cells_.EnabledCellsChanged.Connect([this] { BuildCollectingCellsList(); }));
    connections_.push_back(
        pieces_.PieceAdded.Connect([this](Piece& piece) { CheckAfterFall(piece); }));
    // These pieces were added before the connection above existed, so they need a pass of their
    // own.
    for (const Cell& cell : cells_.Iterate(CellsFilter::AllCells))
        if (Piece* const piece = cell.GetPiece()) CheckAfterFall(*piece);
    BuildCollectingCellsList();
}

void DropCollectorSystem::CheckAfterFall(Piece& piece) {
    if (!piece.Has<DropCollectible>()) return;
    piece.KeepConnection(
        piece.Busyness().BusyStateChanged.Connect([this, &piece, wasFalling = false]() mutable {
            const bool isFalling = piece.Busyness().Get<GravityBusyState>();
            // True only for the change from falling to not falling; other changes of busyness are
            // ignored.
            if (std::exchange(wasFalling, isFalling) && !isFalling) CheckForCollection();
        }));
}

void DropCollectorSystem::CheckForCollection() const {
    // Gathered first, so whatever Die sets off can't change collectingCells_ during the loop.
    RecycledList<Piece*> arrived;
    for (const Cell* const cell : collectingCells_)
        if (Piece* const piece = cell->GetPiece(); piece && piece->Has<DropCollectible>())
            arrived.push_back(piece);
    for (Piece* const piece : arrived) piece->Die();
}

void DropCollectorSystem::BuildCollectingCellsList() {
    collectingCells_.clear();
    for (const Cell& cell : cells_.Iterate(CellsFilter::OnlyEnabledCells))
        if (ShouldCellBeCollectionPoint(cell)) collectingCells_.push_back(&cell);
}

bool DropCollectorSystem::ShouldCellBeCollectionPoint(const Cell& cell) const {
    // Even with no cell directly below, an enabled cell further down rules this cell out, unless
    // it blocks downwards gravity.
    return !cells_.GetAll(cell.coord + Coord::Down) &&
           !cell.Traits().HasImplementation<ICellTraitCollectorBlocker>() &&
           (cell.Traits().Has<CellTraitBlockDownwardsGravity>() ||
            !cells_.FindNextCell(cell, Coord::Down, CellsFilter::OnlyEnabledCells));
}
