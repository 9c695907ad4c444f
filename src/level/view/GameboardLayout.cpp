#include "GameboardLayout.h"

#include <algorithm>

// The direction in which the board is pushed; 0 is the middle.
static Vector2 DirectionOf(GameboardAnchorPosition anchor) {
    switch (anchor) {
        case GameboardAnchorPosition::Center: return {0, 0};
        case GameboardAnchorPosition::TopLeft: return {-1, 1};
        case GameboardAnchorPosition::Left: return {-1, 0};
        case GameboardAnchorPosition::BottomLeft: return {-1, -1};
        case GameboardAnchorPosition::BottomCenter: return {0, -1};
        case GameboardAnchorPosition::BottomRight: return {1, -1};
        case GameboardAnchorPosition::Right: return {1, 0};
        case GameboardAnchorPosition::TopRight: return {1, 1};
        case GameboardAnchorPosition::TopCenter: return {0, 1};
    }
    return {};
}

// Half of the board's own offset is added to the pivot. If the board is pushed to the left or
// right, it's subtracted from the distance by which the board is shifted.
GameboardLayout::GameboardLayout(const GameboardLayoutInput& fit)
    : perTileSize(std::min(fit.area.x / std::max(fit.boardSize.x, fit.minSize.x),
                           fit.area.y / std::max(fit.boardSize.y, fit.minSize.y))) {
    const Vector2 free = (fit.area - fit.boardSize * perTileSize) * 0.5f;
    const Vector2 offset = fit.visualTileOffset * (0.5f * perTileSize);
    const Vector2 direction = DirectionOf(fit.anchor);
    shift = {direction.x * (free.x - offset.x), direction.y * free.y};
    pivot = (fit.boardSize - Vector2(1, 1)) * (-0.5f * perTileSize) + shift + offset;
}
