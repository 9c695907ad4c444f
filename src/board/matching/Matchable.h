// What lets pieces match.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/PieceComponent.h"
#include "board/model/ColorableState.h"

// Pieces with a colour.
struct Colorable final : ComponentWith<ColorableState> {
    bool canTakeRandomColour = true;  // else it keeps what its level or spawner says

    void Members(MemberList& m) override { m("canTakeRandomColour", canTakeRandomColour); }

    static bool CanTakeRandomColour(const Piece& piece);
};

struct MatchableState final : StateOf<MatchableState> {
    int clusterId = 0;  // of the last direct pass
};

// The main piece of a cell joins clusters when it has this.
struct Matchable final : ComponentWith<MatchableState> {};

// On whatever layer, it keeps its cell out of matching.
struct MatchBlocker final : PieceComponent {};

// Takes over the colour of its partner in a swap.
struct TakeOthersColourOnSwap final : PieceComponent {};

// Only hits of its own colour get through, and those of power pieces.
struct HitByColour final : ComponentWith<HitByColourState>, IAttackHitFilter {
    bool IsAttackAllowed(const Piece& piece, const CellAttackInfo& attackInfo) const override;
};
