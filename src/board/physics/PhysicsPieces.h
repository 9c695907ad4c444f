// The components of boards on which something flows: water, beads, foam or jam.
#pragma once
#include "board/definitions/PieceComponent.h"

// A board has physics if a piece with such a component is in a cell that is open at the start.
// Puzzles count in any cell.
struct IPhysicsComponent {
    virtual ~IPhysicsComponent() = default;
};

// Such pieces let water through. Other pieces on the main layer make their cells solid.
struct IDontBlockPhysicsCell {
    virtual ~IDontBlockPhysicsCell() = default;
};

// Becomes drops when the board is loaded.
struct Water final : PieceComponent, IPhysicsComponent, IDontBlockPhysicsCell {};

struct WaterSpawner final : PieceComponent, IPhysicsComponent, IDontBlockPhysicsCell {};
struct WaterCollector final : PieceComponent, IPhysicsComponent, IDontBlockPhysicsCell {};

// Takes in the water on top of it and lets it out below.
struct WaterPipe final : PieceComponent, IPhysicsComponent {};
