// How a board is fitted into an area: as large as it fits, but small levels no larger than boards
// of the least size.
#pragma once
#include "IGameViewContent.h"
#include "foundation/values/vector.h"

struct GameboardFit {
    Vector2 area;       // in units of the canvas
    Vector2 boardSize;  // in cells
    Vector2 leastSize;  // in cells
    Vector2 visualTileOffset;
    GameboardAnchorPosition anchor = GameboardAnchorPosition::Center;
};

struct GameboardLayout {
    explicit GameboardLayout(const GameboardFit& fit);

    float perTileSize;
    Vector2 shift;  // of the board's middle, from that of the area
    Vector2 pivot;  // of the first cell's middle, from there too
};
