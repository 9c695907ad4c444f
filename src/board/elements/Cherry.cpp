/*
 * Handlers only note what happened, and Tick does the collecting. The constructor connects them:
 * added and removed pieces keep the list of cherries up to date, and these events, hits and cell
 * attacks set a shared flag. A Tick that finds the flag set looks for free cherries once, however
 * many events came before it.
 */
#include "Cherry.h"

#include "board/model/Pieces.h"

#include <ranges>

CherryCollectorSystem::CherryCollectorSystem(Pieces& pieces, IAttackSystem& attackSystem) {
    const auto look = [this](const auto&) { isDirty_ = true; };
    connections_.push_back(pieces.PieceAdded.Connect([this](Piece& piece) {
        if (!piece.Has<Cherry>()) return;
        cherries_.push_back(&piece);
        isDirty_ = true;
    }));
    connections_.push_back(pieces.PieceRemoved.Connect([this](Piece& piece) {
        std::erase(cherries_, &piece);
        isDirty_ = true;  // a cover may be removed long after its last hit
    }));
    connections_.push_back(attackSystem.PieceHit.Connect(look));
    connections_.push_back(attackSystem.CellAttacked.Connect(look));
}

void CherryCollectorSystem::Tick() {
    // The flag is cleared before the search, so a change that a dying cherry causes sets it again
    // for the next Tick.
    if (std::exchange(isDirty_, false)) SearchForFreeCherries();
}

// Collects the newest cherry first. Goals and views are notified in that order.
void CherryCollectorSystem::SearchForFreeCherries() {
    // The free cherries are gathered first, because erasing from cherries_ while walking through
    // it would break the loop.
    RecycledList<Piece*> free;
    for (Piece* const cherry : cherries_ | std::views::reverse)
        if (const Cell* const cell = cherry->Cell(); cell && !cell->HasPieceAboveMainLayer())
            free.push_back(cherry);
    for (Piece* const cherry : free) {
        // Leaves the list before Die, so a later search can't collect it twice.
        std::erase(cherries_, cherry);
        cherry->Die();
    }
}
