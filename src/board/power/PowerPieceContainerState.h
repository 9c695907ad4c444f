// What a power piece container holds.
#pragma once
#include "board/definitions/RuntimeState.h"

NAMED_ENUM(PowerPieceContainerStates, Random = 0, Seeker = 100, RandomRocket = 200,
           HorizontalRocket = 210, VerticalRocket = 220, Bomb = 300, Magic = 400)

struct PowerPieceContainerState final : StateBase<PowerPieceContainerState> {
    PowerPieceContainerStates powerPieceToSpawn = PowerPieceContainerStates::Random;
    bool isDeadByLethalHit = false;  // otherwise, nothing comes out

    void Members(MemberList& m) override { m("ppts", powerPieceToSpawn); }
};
