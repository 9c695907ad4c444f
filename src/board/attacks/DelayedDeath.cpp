/*
 * Installs a death sequence that waits until the piece is no longer busy, closes its cell to
 * gravity, then keeps the piece busy for deathDelay seconds.
 */
#include "DelayedDeath.h"

#include "board/gravity/IGravitySystem.h"
#include "board/model/Cell.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"

static Routine RunDelayedDeath(const DelayedDeath* component, Piece* piece) {
    while (piece->IsBusy()) co_yield NextStep;
    const Cell* const cell = piece->Cell();
    auto* const gravity = piece->GameBoard().GetSystem<IGravitySystem>();
    if (cell && gravity) gravity->BlockCellForSeconds(cell->coord, component->blockGravity);
    // Set only after the wait above, which would otherwise wait for this state too. The delay runs
    // even without a cell.
    const auto state = piece->Busyness().Set<DelayedDeath::BusyState>();
    co_yield BoardTime::DoUntilSeconds(component->deathDelay,
                                       [state](float part) { state->progress = part; });
}

void DelayedDeath::PieceInitialized(Piece& piece) const {
    piece.InstallDeathSequence([this](Piece& dying) { return RunDelayedDeath(this, &dying); });
}
