/*
 * Works out a target's place whenever it's asked, so the answer follows a piece that changes
 * cells.
 */
#include "SeekerTarget.h"

#include "board/gravity/Gravity.h"
#include "board/model/Cell.h"

Coord SeekerTarget::GetCoord() const {
    const Cell* const cell = target ? target->Cell() : nullptr;
    return cell ? cell->coord : fallbackTargetCoord;
}

Vector2 SeekerTarget::GetTargetPosition() const {
    const auto* const beside =
        target ? target->Definition().GetComponent<SeekerTargetOffset>() : nullptr;
    return Vector2(GetCoord()) + (beside ? beside->offset : Vector2());
}

bool SeekerTarget::WaitForTargetToIdle() const {
    return target && target->Busyness().Get<GravityBusyState>();
}

// With a piece on one side only, the stored coordinates decide, even if that piece has since
// moved.
bool SeekerTarget::operator==(const SeekerTarget& other) const {
    if (target && other.target) return target == other.target;
    return fallbackTargetCoord == other.fallbackTargetCoord;
}
