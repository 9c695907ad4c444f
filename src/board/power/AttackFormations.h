// Which cells a power piece hits, as offsets from the cell that it attacks.
#pragma once
#include "board/attacks/IAttackFormation.h"
#include "board/definitions/PieceComponent.h"

struct SquareAttackFormation final : PieceComponent, IAttackFormation {
    int size = 0;  // cells to each side

    void Members(MemberList& m) override { m("size", size); }
    RecycledList<Coord> GetFormation() const override;
};

NAMED_ENUM(LineDirection, Horizontal, Vertical)

struct LineAttackFormation final : PieceComponent, IAttackFormation {
    // The first cell that it doesn't reach. This only matters to seekers that carry a rocket:
    // rockets fly as far as ActiveRocketState::maxDistance.
    static constexpr int maxDistance = 10;

    LineDirection direction = LineDirection::Horizontal;

    void Members(MemberList& m) override { m("direction", direction); }
    RecycledList<Coord> GetFormation() const override;
};

struct NeighbourAttackFormation final : PieceComponent, IAttackFormation {
    RecycledList<Coord> GetFormation() const override;
};
