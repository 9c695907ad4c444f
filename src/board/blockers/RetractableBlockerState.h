// One block of a retractable blocker. Its parent is the next block towards the head, where the
// chain is shortened first. Its child is the next one towards the root.
#pragma once
#include "board/attacks/Health.h"
#include "board/model/Coord.h"

// Don't change the order. Level files store the number, DirectionCoord uses it as an index, and the
// view takes everything after Right for a diagonal.
NAMED_ENUM(RetractableBlockerDirection, End, Up, Down, Left, Right, UpLeft, UpRight, DownLeft,
           DownRight)

struct RetractableBlockerState final : StateBase<RetractableBlockerState>, IHealthState {
    RetractableBlockerDirection direction = RetractableBlockerDirection::End;  // where its child is
    RetractableBlockerState *parent = nullptr, *child = nullptr;
    RecycledList<int> consumedAttackScopes;  // numbers of scopes that have already removed a block

    int HitPoints() const override { return 0; }  // only the chain as a whole has hit points
    bool IsRootBlock() const { return !child; }

    Coord DirectionCoord() const {
        constexpr Coord offsets[] = {{0, 0},  {0, 1}, {0, -1},  {-1, 0}, {1, 0},
                                     {-1, 1}, {1, 1}, {-1, -1}, {1, -1}};
        return offsets[int(direction)];
    }

    void SetChild(RetractableBlockerState& next) {
        child = &next;
        next.parent = this;
    }

    void Unlink() {
        if (parent) parent->child = nullptr;
        if (child) child->parent = nullptr;
        parent = child = nullptr;
    }

    void Members(MemberList& m) override { m("d", direction); }
    void TransientMembers(MemberList& m) override { m("attacks", consumedAttackScopes); }
    void OnMembersRead() override { consumedAttackScopes.clear(); }  // a copy hasn't been hit yet
};
