// The action that damages such a piece first can't hit it again, however often it reaches the
// piece.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/PieceComponent.h"

struct FirstHitNotMultipleState final : StateOf<FirstHitNotMultipleState> {
    RecycledList<int> attackIds;  // numbers of the scopes that reached it at full health

    void AddHit(const AttackScope& scope) {
        if (NotYetHitByScopeId(scope)) attackIds.push_back(scope.Number());
    }
    bool NotYetHitByScopeId(const AttackScope& scope) const;

    void UnstoredMembers(MemberList& m) override { m("attacks", attackIds); }
};

struct FirstHitNotMultiple final : ComponentWith<FirstHitNotMultipleState>, IAttackHitFilter {
    bool IsAttackAllowed(const Piece& piece, const CellAttackInfo& attackInfo) const override;
};
