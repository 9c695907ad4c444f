// The pieces of boards on which something flows: water, beads, foam or jam. None has values of its
// own.
#pragma once
#include "board/definitions/PieceComponent.h"

// A board with such a piece in an open cell has physics.
struct IPhysicsComponent {
    virtual ~IPhysicsComponent() = default;
};

// What flows passes through the cells of such a piece. All others are solid.
struct IDontBlockPhysicsCell {
    virtual ~IDontBlockPhysicsCell() = default;
};

// Becomes drops when the board is loaded.
struct Water final : PieceComponent, IPhysicsComponent, IDontBlockPhysicsCell {};

struct WaterSpawner final : PieceComponent, IPhysicsComponent, IDontBlockPhysicsCell {};
struct WaterCollector final : PieceComponent, IPhysicsComponent, IDontBlockPhysicsCell {};

// Takes in what lies on it, and lets it out below.
struct WaterPipe final : PieceComponent, IPhysicsComponent {};
