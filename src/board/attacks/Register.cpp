/*
 * Enters the attack components and the hit point state in their registries under text names, and
 * builds the attack system on the board's cells.
 */
#include "Register.h"

#include "AttackSystem.h"
#include "DelayedDeath.h"
#include "Health.h"
#include "Power.h"

void RegisterBoardAttacks() {
    PieceComponentRegistry::Add<Health>("Health");
    PieceComponentRegistry::Add<BlockAttacksBelowPiece>("BlockAttacksBelowPiece");
    PieceComponentRegistry::Add<DelayedDeath>("DelayedDeath");
    PieceComponentRegistry::Add<Power>("Power");

    Kinds<RuntimeState>::Add<HealthState>("HealthState");
}

std::unique_ptr<ISystem> MakeAttackSystem(BoardParts& parts) {
    return std::make_unique<AttackSystem>(parts.board.Cells());
}
