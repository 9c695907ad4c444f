/*
 * Takes hit points from pieces that are hit: PieceInitialized connects a handler to the piece, and
 * it subtracts the damage and calls Die once fewer than one point is left.
 */
#include "Health.h"

#include "board/model/Piece.h"

#include <algorithm>

void HealthState::SetHitPoints(int hitPoints) {
    const int previous = std::exchange(hitPoints_, hitPoints);
    if (previous != hitPoints) HitPointsChanged.Raise(previous, hitPoints);
}

static void TakeHit(const HitInfo& hit) {
    auto& state = *hit.piece->GetState<HealthState>();
    state.SetHitPoints(state.HitPoints() - hit.damage);
    if (state.HitPoints() < 1) hit.piece->Die();
}

void Health::PieceInitialized(Piece& piece) const {
    piece.KeepConnection(piece.WasHit.Connect(TakeHit));
}

bool Health::IsBusyDamageAllowed(const HitInfo& info, int& allowedDamage) const {
    allowedDamage = 0;
    const int hitPoints = info.piece->GetState<HealthState>()->HitPoints();
    if (!allowNonDeadlyDamageWhileBusy_ || hitPoints <= 1) return false;
    // With 3 hit points left, a hit of 5 is cut to 2, which leaves the busy piece 1.
    allowedDamage = std::min(info.damage, hitPoints - 1);
    return true;
}
