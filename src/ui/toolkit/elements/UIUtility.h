// Calculations with sizes and grids.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/rect.h"

#include <vector>

// Fit is the largest size that fits inside, Fill the smallest that leaves no gap.
NAMED_ENUM(AspectCorrection, Fit, Fill)

struct UIUtility {
    static Vector2 CorrectSizeToAspect(Vector2 currentSize, float wantedAspect,
                                       AspectCorrection correction);
    static float FindScaleFactorToFit(Vector2 size, Vector2 sizeToFitInside,
                                      AspectCorrection correction);

    // Give a size the aspect ratio of the screen. The first function extends the side that is too
    // short.
    static Vector2 AdjustSizeForScreenAspect(Vector2 size);
    static Vector2 AdjustHeightForScreenAspect(Vector2 size);
    static Vector2 AdjustWidthForScreenAspect(Vector2 size);

    enum class GridStart { Middle, TopLeft };  // what is at centre: the grid's middle or first cell
    // Row by row from the top.
    static std::vector<Vector3> GetPositionsForGridLayout(Vector2 cellSize, int rows, int columns,
                                                          Vector3 centre = {},
                                                          GridStart start = GridStart::Middle);
    static std::vector<Rect> GetRectsForGridLayout(Vector2 centre, Vector2 cellSize, int rows,
                                                   int columns,
                                                   GridStart start = GridStart::Middle);
    // Pages are side by side. The first one is centred on the origin.
    static std::vector<Rect> GetPagedGridRects(int rowsInPage, int columnsInPage, Vector2 pageSize,
                                               int amount);
};
