// Hit points. A piece that has none left dies.
#pragma once
#include "IAttackSystem.h"
#include "board/definitions/PieceComponent.h"

// A state with hit points. HealthState is the usual one, but there are others.
struct IHealthState {
    virtual ~IHealthState() = default;
    virtual int HitPoints() const = 0;
};

struct IHitPointsChangedNotifier {
    virtual ~IHitPointsChangedNotifier() = default;
    Event<int, int> HitPointsChanged;  // previous, current
};

class HealthState final : public StateBase<HealthState>,
                          public IHealthState,
                          public IHitPointsChangedNotifier {
public:
    int HitPoints() const override { return hitPoints_; }
    void SetHitPoints(int hitPoints);  // raises an event if the value changes
    void Members(MemberList& m) override { m("hp", hitPoints_); }

private:
    int hitPoints_ = 0;
};

struct IHealth {
    virtual ~IHealth() = default;
    virtual int HitPoints() const = 0;  // of a new piece
};

class Health final : public ComponentWithState<HealthState>,
                     public IAllowDamageWhileBusy,
                     public IHealth {
public:
    void Members(MemberList& m) override {
        m("hitPoints", hitPoints_);
        m("allowNonDeadlyDamageWhileBusy", allowNonDeadlyDamageWhileBusy_);
    }

    int HitPoints() const override { return hitPoints_; }
    void PieceInitialized(Piece& piece) const override;
    bool IsBusyDamageAllowed(const HitInfo& info, int& allowedDamage) const override;

private:
    void SetInitialState(HealthState& state) const override { state.SetHitPoints(hitPoints_); }

    int hitPoints_ = 1;
    bool allowNonDeadlyDamageWhileBusy_ = false;
};

// Marks a piece that shields the layers below it, even from attacks that can't hit the piece
// itself.
struct BlockAttacksBelowPiece final : PieceComponent {};
