// How much such a piece adds to a goal that collects items.
#pragma once
#include "board/definitions/PieceComponent.h"

struct CollectItem final : PieceComponent {
    int collectAmount = 1;

    void Members(MemberList& m) override { m("collectAmount", collectAmount); }
};
