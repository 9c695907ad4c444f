// Why a piece is held, came or went when power pieces are at work. Views read the marks, so a piece
// has them before it is removed, and in the step in which it is made.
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
// Views leave out the usual end of such a piece.
struct RemovedByComboState final : StateOf<RemovedByComboState> {};

struct RemovedByMagicSwapState final : StateOf<RemovedByMagicSwapState> {};

// Such a seeker lifts off without its first wait.
struct SpawnedByMagicState final : StateOf<SpawnedByMagicState> {};

struct DetonatedByMagicState final : StateOf<DetonatedByMagicState> {
    int index = 0;  // its turn among the pieces that one magic sets off; no copy takes it over
};

// A seeker carries this piece, which goes off where that lands.
struct SeekerPayload final : StateOf<SeekerPayload> {
    Coord target;

    void Members(MemberList& m) override { m("target", target); }
};
