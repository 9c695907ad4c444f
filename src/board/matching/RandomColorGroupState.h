// Pieces of one group begin a level in the same colour, whichever that will be.
#pragma once
#include "board/definitions/RuntimeState.h"

struct RandomColorGroupState final : StateOf<RandomColorGroupState> {
    int groupID = 0;

    void Members(MemberList& m) override { m("group", groupID); }
};
