/*
 * Filters attacks by the scope they belong to, using the numbers that each piece's state recorded
 * at full health.
 */
#include "FirstHitNotMultiple.h"

#include "board/attacks/Health.h"
#include "board/model/Piece.h"
#include "foundation/collections/contains.h"

bool FirstHitNotMultipleState::NotYetHitByScopeId(const AttackScope& scope) const {
    return !Contains(attackIds, scope.Number());
}

bool FirstHitNotMultiple::IsAttackAllowed(const Piece& piece,
                                          const CellAttackInfo& attackInfo) const {
    auto& state = *piece.GetState<FirstHitNotMultipleState>();
    const auto* const health = piece.Definition().GetComponent<Health>();
    const bool isWhole =
        health && piece.GetState<HealthState>()->HitPoints() >= health->HitPoints();
    // With 3 of 3 hit points, scope 7 is recorded and allowed. At 2 of 3, scope 7 is refused,
    // while scope 8 passes unrecorded.
    if (!isWhole) return state.NotYetHitByScopeId(attackInfo.attackScope);
    state.AddHit(attackInfo.attackScope);
    return true;
}
