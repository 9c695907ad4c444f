// Deals all damage on a board: finds the piece that each attack hits, and raises the events for it.
#pragma once
#include "IAttackSystem.h"
#include "board/systems/ISystem.h"

class AttackSystem final : public ISystem, public ITickableSystem, public IAttackSystem {
public:
    explicit AttackSystem(const Cells& cells) : cells_(cells) {}

    AttackScope CreateAttackScope(MatchColors matchColours = MatchColors::None) override;
    Piece* FindTarget(const CellAttackInfo& attack) const override;
    void AttackCell(const CellAttackInfo& attack) override { enqueuedAttacks_.push_back(attack); }
    void DirectHitCell(const CellAttackInfo& attack) override;
    void DirectHit(const HitInfo& hit) override;

    // Attacks queued during this call wait for the next tick.
    void Tick() override;

private:
    const Cells& cells_;
    int scopes_ = 0;
    RecycledList<CellAttackInfo> enqueuedAttacks_;
    RecycledList<CellAttackInfo> resolvedAttacks_;  // a member so that its memory is reused
};
