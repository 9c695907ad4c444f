// Pieces that count for their goal with each hit. They don't need hit points.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/PieceComponent.h"
#include "board/systems/ISystem.h"

class PieceDefinitions;
class Pieces;
struct IGoalsTracker;

// As soon as the goal of one of these two kinds is reached, all its pieces in open cells are
// destroyed. Their DelayedDeath must last at least as long as the animations "pour" and "empty" of
// their figure together. Otherwise, they disappear before these have ended.
struct LimitedCollector final : PieceComponent {};
struct HardLimitedCollector final : PieceComponent {};

struct EndlessCollector final : PieceComponent {
    void PieceInitialized(Piece& piece) const override;
};

class LimitedCollectorBaseSystem : public ISystem, public ITickableSystem, public IHashedSystem {
public:
    void Tick() override;
    void Members(MemberList& m) override { m("hit", shouldCheckOnSystemTick_); }

protected:
    using IsCollector = bool (*)(const PieceDefinition&);

    LimitedCollectorBaseSystem(Pieces& pieces, IGoalsTracker& goalsTracker,
                               IAttackSystem& attackSystem, IsCollector isCollector);

private:
    void OnPieceHit(const HitInfo& hit);
    void DestroyAllLimitedCollectorPieces();

    Pieces& pieces_;
    IGoalsTracker& goalsTracker_;
    const IsCollector isCollector_;
    const PieceDefinition* const definition_;  // the first of this kind; its goal counts for all
    bool shouldCheckOnSystemTick_ = false;
    const Connection pieceHit_;
};

class LimitedCollectorSystem final : public LimitedCollectorBaseSystem {
public:
    LimitedCollectorSystem(Pieces& pieces, IGoalsTracker& goalsTracker,
                           IAttackSystem& attackSystem);
};

class HardLimitedCollectorSystem final : public LimitedCollectorBaseSystem {
public:
    HardLimitedCollectorSystem(Pieces& pieces, IGoalsTracker& goalsTracker,
                               IAttackSystem& attackSystem);
};
