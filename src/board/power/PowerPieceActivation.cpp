/*
 * Wraps a power piece's effect into its death sequence. Activate creates the locks and shares them
 * with the effect, which only has to add to them.
 */
#include "PowerPieceActivation.h"

#include "ActivePowerPiecesSystem.h"
#include "PowerPieceStates.h"
#include "board/model/Cell.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

static Routine Activate(Piece* piece, PowerPieceEffect effect) {
    auto& activePowerPieces = *piece->GameBoard().GetSystem<ActivePowerPiecesSystem>();
    const auto locks = MakeRecycled<PieceLocks>();
    activePowerPieces.AddActivePowerPiece(*piece);
    co_yield OnExit([&activePowerPieces, piece, locks] {
        activePowerPieces.RemoveActivePowerPiece(*piece);
        locks->ReleaseAllLockedPieces();
    });
    // A piece that is already busy skips its effect, but the cleanup registered above still
    // applies.
    if (!piece->IsBusy()) co_yield effect(piece, locks);
}

void InstallActivation(Piece& piece, PowerPieceEffect effect) {
    piece.InstallDeathSequence(
        [effect = std::move(effect)](Piece& dying) { return Activate(&dying, effect); });
}

std::optional<Coord> ExplosionCellOf(const Piece& piece) {
    // The payload comes first, so a carried piece goes off at the seeker's target even if it has a
    // cell.
    if (const auto* const payload = piece.GetState<SeekerPayload>()) return payload->target;
    if (const Cell* const cell = piece.Cell()) return cell->coord;
    return std::nullopt;
}
