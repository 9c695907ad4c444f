// Arithmetic of sizes and grids.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/rect.h"

#include <vector>

// As large as lies inside, or as small as leaves nothing free.
NAMED_ENUM(AspectCorrection, Fit, Fill)

struct UIUtility {
    static Vector2 CorrectSizeToAspect(Vector2 currentSize, float wantedAspect,
                                       AspectCorrection correction);
    static float FindScaleFactorToFit(Vector2 size, Vector2 sizeToFitInside,
                                      AspectCorrection correction);

    // To the shape of the screen: by the side that is too short, or always by the same one.
    static Vector2 AdjustSizeForScreenAspect(Vector2 size);
    static Vector2 AdjustHeightForScreenAspect(Vector2 size);
    static Vector2 AdjustWidthForScreenAspect(Vector2 size);

    enum class GridStart { Middle, TopLeft };  // what lies at the centre: the grid's, or a cell's
    // Row by row from the top.
    static std::vector<Vector3> GetPositionsForGridLayout(Vector2 cellSize, int rows, int columns,
                                                          Vector3 centre = {},
                                                          GridStart start = GridStart::Middle);
    static std::vector<Rect> GetRectsForGridLayout(Vector2 centre, Vector2 cellSize, int rows,
                                                   int columns,
                                                   GridStart start = GridStart::Middle);
    // Pages lie side by side, the first one around the origin.
    static std::vector<Rect> GetPagedGridRects(int rowsInPage, int columnsInPage, Vector2 pageSize,
                                               int amount);
};
