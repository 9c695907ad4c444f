// Makes a board as large as fits into an area. Boards smaller than minSize are drawn as if they had
// that size.
#pragma once
#include "IGameViewContent.h"
#include "foundation/values/vector.h"

struct GameboardLayoutInput {
    Vector2 area;       // in units of the canvas
    Vector2 boardSize;  // in cells
    Vector2 minSize;    // in cells
    Vector2 visualTileOffset;
    GameboardAnchorPosition anchor = GameboardAnchorPosition::Center;
};

struct GameboardLayout {
    explicit GameboardLayout(const GameboardLayoutInput& fit);

    float perTileSize;
    Vector2 shift;  // from the area's middle to the board's
    Vector2 pivot;  // from the area's middle to the first cell's
};
