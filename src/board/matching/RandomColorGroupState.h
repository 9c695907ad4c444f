// Pieces of one group start a level in the same random colour.
#pragma once
#include "board/definitions/RuntimeState.h"

struct RandomColorGroupState final : StateBase<RandomColorGroupState> {
    int groupID = 0;

    void Members(MemberList& m) override { m("group", groupID); }
};
