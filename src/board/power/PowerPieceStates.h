// States that power pieces give to others: why a piece is busy, and how it was created or removed.
// Views and seekers read the marks, so they must be set before a piece is removed, or in the step
// in which it's created.
#pragma once
#include "board/definitions/RuntimeState.h"
#include "board/model/Coord.h"
#include "board/model/PieceBusyness.h"

// ---------------------------------------------------------------- why a piece is busy
// A power piece is on its way to take the place of this one.
struct ReplacePieceBusyState final : IBusyState {};

// The bomb that stays while two bombs build up their blast.
struct BombToBombBusyState final : IBusyState {};

// A magic has just made this power piece, and hasn't set it off yet.
struct ControlledByMagicBusyState final : IBusyState {};

// ---------------------------------------------------------------- marks
// Views don't play the usual death effect for pieces with one of these two.
struct RemovedByComboState final : StateBase<RemovedByComboState> {};

struct RemovedByMagicSwapState final : StateBase<RemovedByMagicSwapState> {};

// A seeker with this takes off at once, without hitting its neighbours.
struct SpawnedByMagicState final : StateBase<SpawnedByMagicState> {};

struct DetonatedByMagicState final : StateBase<DetonatedByMagicState> {
    int index = 0;  // its place in the order in which one magic sets pieces off; not copied
};

// A seeker carries this piece, which goes off where the seeker lands.
struct SeekerPayload final : StateBase<SeekerPayload> {
    Coord target;

    void Members(MemberList& m) override { m("target", target); }
};
