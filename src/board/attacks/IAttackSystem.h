// All damage to pieces goes through the board's attack system.
#pragma once
#include "board/definitions/HitType.h"
#include "board/model/Coord.h"
#include "board/model/MatchColors.h"
#include "foundation/events/event.h"

class Cells;
class Piece;
struct IAttackOrders;
struct CellAttackInfo;

// Decides how many hit points an attack takes. Implemented by components of attackers; without one,
// each attack takes 1.
struct ICustomAttackDamage {
    virtual ~ICustomAttackDamage() = default;
    virtual int GetDamage(const Piece& target) const = 0;
};

// One action, such as a tap, a cleared cluster or the flight of a rocket. Most pieces take only one
// hit from each action. Cheap to copy; scopes with the same number are equal.
class AttackScope {
public:
    AttackScope() = default;
    AttackScope(IAttackOrders& attackOrders, const Cells& cells, MatchColors matchColors,
                int number)
        : attackOrders_(&attackOrders),
          cells_(&cells),
          matchColors_(matchColors),
          number_(number) {}

    int Number() const { return number_; }
    const Cells& BoardCells() const { return *cells_; }
    bool operator==(const AttackScope& other) const { return number_ == other.number_; }

    // AttackCell takes effect when the attack system next ticks, the others at once. Disabled
    // locations are ignored.
    void AttackCell(Coord at, HitType hitType, Piece* attacker = nullptr) const;
    void DirectHitCell(Coord at, HitType hitType, Piece* attacker = nullptr) const;
    void DirectHit(Piece& piece, Coord at, HitType hitType, Piece* attacker) const;
    void DirectHit(Piece& piece) const;  // in the piece's own cell

    CellAttackInfo CreateCellAttackInfo(Coord at, HitType hitType, Piece* attacker) const;

private:
    IAttackOrders* attackOrders_ = nullptr;
    const Cells* cells_ = nullptr;
    MatchColors matchColors_ = MatchColors::None;
    int number_ = 0;
};

struct CellAttackInfo {
    HitType hitType = HitType::None;
    Coord at;
    MatchColors matchColours = MatchColors::None;
    AttackScope attackScope;
    Piece* attacker = nullptr;
    const ICustomAttackDamage* attackDamage = nullptr;
};

struct HitInfo {
    Piece* piece = nullptr;
    int damage = 0;
    CellAttackInfo attackInfo;
};

struct IAttackOrders {
    virtual ~IAttackOrders() = default;
    virtual void AttackCell(const CellAttackInfo& attack) = 0;  // resolved in the next Tick
    virtual void DirectHitCell(const CellAttackInfo& attack) = 0;
    virtual void DirectHit(const HitInfo& hit) = 0;
};

struct IAttackSystem : IAttackOrders {
    virtual AttackScope CreateAttackScope(MatchColors matchColours = MatchColors::None) = 0;

    // The piece that the attack would hit now, or null. If you only want to know the target, leave
    // attackScope empty. A new scope would use up a number, and a replay, which may not ask, would
    // then number its scopes differently.
    virtual Piece* FindTarget(const CellAttackInfo& attack) const = 0;

    Event<const HitInfo&> PieceHit, PieceWasHit, PieceLethalHit;
    Event<const CellAttackInfo&> CellAttacked;
};

// A component that may refuse attacks on its piece.
struct IAttackHitFilter {
    virtual ~IAttackHitFilter() = default;
    virtual bool IsAttackAllowed(const Piece& piece, const CellAttackInfo& attackInfo) const = 0;
};

// A component that decides whether its piece can be damaged while it's busy, and how much.
struct IAllowDamageWhileBusy {
    virtual ~IAllowDamageWhileBusy() = default;
    virtual bool IsBusyDamageAllowed(const HitInfo& info, int& allowedDamage) const = 0;
};
