// How much a piece adds to a goal for collecting items.
#pragma once
#include "board/definitions/PieceComponent.h"

struct CollectItem final : PieceComponent {
    int collectAmount = 1;

    void Members(MemberList& m) override { m("collectAmount", collectAmount); }
};
