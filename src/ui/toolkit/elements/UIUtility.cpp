#include "UIUtility.h"

#include "engine/draw/cameras/camera.h"

Vector2 UIUtility::CorrectSizeToAspect(Vector2 size, float wantedAspect,
                                       AspectCorrection correction) {
    if (wantedAspect <= 0) return size;
    const bool isWider = wantedAspect > Aspect(size);
    if (correction == AspectCorrection::Fit)
        return isWider ? Vector2{size.x, size.x / wantedAspect}
                       : Vector2{size.y * wantedAspect, size.y};
    if (correction == AspectCorrection::Fill)
        return isWider ? Vector2{size.y * wantedAspect, size.y}
                       : Vector2{size.x, size.x / wantedAspect};
    return size;
}

float UIUtility::FindScaleFactorToFit(Vector2 size, Vector2 inside, AspectCorrection correction) {
    const float across = inside.x / size.x, up = inside.y / size.y;
    return correction == AspectCorrection::Fit ? std::min(across, up) : std::max(across, up);
}

static float HeightToWidthOfScreen() { return screenSize.x > 0 ? screenSize.y / screenSize.x : 1; }

Vector2 UIUtility::AdjustSizeForScreenAspect(Vector2 size) {
    if (size.x <= 0) return size;
    return HeightToWidthOfScreen() > size.y / size.x ? AdjustHeightForScreenAspect(size)
                                                     : AdjustWidthForScreenAspect(size);
}

Vector2 UIUtility::AdjustHeightForScreenAspect(Vector2 size) {
    return size.x > 0 ? Vector2{size.x, HeightToWidthOfScreen() * size.x} : size;
}

Vector2 UIUtility::AdjustWidthForScreenAspect(Vector2 size) {
    return size.y > 0 ? Vector2{size.y / HeightToWidthOfScreen(), size.y} : size;
}

// ---------------------------------------------------------------- grids
static Vector2 FirstCell(int rows, int columns, UIUtility::GridStart start) {
    if (start == UIUtility::GridStart::TopLeft) return {};
    return {float(1 - columns) / 2, float(rows - 1) / 2};
}

std::vector<Vector3> UIUtility::GetPositionsForGridLayout(Vector2 cellSize, int rows, int columns,
                                                          Vector3 centre, GridStart start) {
    const Vector2 first = FirstCell(rows, columns, start);
    std::vector<Vector3> places;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            places.push_back(centre +
                             Vector3((first + Vector2{float(column), -float(row)}) * cellSize));
    return places;
}

std::vector<Rect> UIUtility::GetRectsForGridLayout(Vector2 centre, Vector2 cellSize, int rows,
                                                   int columns, GridStart start) {
    std::vector<Rect> cells;
    for (const Vector3 place :
         GetPositionsForGridLayout(cellSize, rows, columns, Vector3(centre), start))
        cells.push_back(
            {place.x - cellSize.x / 2, place.y - cellSize.y / 2, cellSize.x, cellSize.y});
    return cells;
}

std::vector<Rect> UIUtility::GetPagedGridRects(int rowsInPage, int columnsInPage, Vector2 pageSize,
                                               int amount) {
    std::vector<Rect> cells;
    if (rowsInPage < 1 || columnsInPage < 1) return cells;
    const Vector2 cell{pageSize.x / float(columnsInPage), pageSize.y / float(rowsInPage)};
    const int inPage = rowsInPage * columnsInPage;
    for (int i = 0; i < amount; ++i) {
        const int page = i / inPage, row = i % inPage / columnsInPage, column = i % columnsInPage;
        cells.push_back({float(column) * cell.x + float(page) * pageSize.x - pageSize.x / 2,
                         pageSize.y / 2 - float(row + 1) * cell.y, cell.x, cell.y});
    }
    return cells;
}
