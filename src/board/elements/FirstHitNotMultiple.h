// The action that first damages a piece with this component can't hit it a second time.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/PieceComponent.h"

struct FirstHitNotMultipleState final : StateBase<FirstHitNotMultipleState> {
    RecycledList<int> attackIds;  // numbers of the scopes that reached it at full health

    void AddHit(const AttackScope& scope) {
        if (NotYetHitByScopeId(scope)) attackIds.push_back(scope.Number());
    }
    bool NotYetHitByScopeId(const AttackScope& scope) const;

    void TransientMembers(MemberList& m) override { m("attacks", attackIds); }
};

struct FirstHitNotMultiple final : ComponentWithState<FirstHitNotMultipleState>, IAttackHitFilter {
    bool IsAttackAllowed(const Piece& piece, const CellAttackInfo& attackInfo) const override;
};
