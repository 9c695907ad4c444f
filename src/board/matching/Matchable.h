// Components that control which pieces match.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/PieceComponent.h"
#include "board/model/ColorableState.h"

// Pieces with a colour.
struct Colorable final : ComponentWithState<ColorableState> {
    bool canTakeRandomColour = true;  // false: it keeps the colour from its level or spawner

    void Members(MemberList& m) override { m("canTakeRandomColour", canTakeRandomColour); }

    static bool CanTakeRandomColour(const Piece& piece);
};

struct MatchableState final : StateBase<MatchableState> {
    int clusterId = 0;  // set by ClusterTable's direct pass
};

// A cell's main piece can join clusters if it has this.
struct Matchable final : ComponentWithState<MatchableState> {};

// Keeps its cell out of matching, whichever layer it is on.
struct MatchBlocker final : PieceComponent {};

// Takes over the colour of its partner in a swap.
struct TakeOthersColourOnSwap final : PieceComponent {};

// Only hits of its own colour and attacks of type Power get through.
struct HitByColour final : ComponentWithState<HitByColourState>, IAttackHitFilter {
    bool IsAttackAllowed(const Piece& piece, const CellAttackInfo& attackInfo) const override;
};
