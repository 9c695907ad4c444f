// One piece of a blocker that lies over several cells and draws back with each hit.
#pragma once
#include "board/definitions/RuntimeState.h"

NAMED_ENUM(RetractableBlockerDirection, End, Up, Down, Left, Right, UpLeft, UpRight, DownLeft,
           DownRight)

struct RetractableBlockerState final : StateOf<RetractableBlockerState> {
    RetractableBlockerDirection direction = RetractableBlockerDirection::End;  // to the next piece
    RetractableBlockerState* child = nullptr;  // that next piece; the root of a blocker has none

    bool IsRootBlock() const { return !child; }
    void Members(MemberList& m) override { m("d", direction); }
};
