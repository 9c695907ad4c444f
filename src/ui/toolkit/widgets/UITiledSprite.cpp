/*
 * Builds the mesh of a tiled sprite. OnFill works out the size of a tile as fractions of the
 * element, Divide cuts each axis into tiles of that size, and every pair of a column and a row
 * becomes a quad. All quads share the left and top texture coordinates; only their far ends
 * differ, where a tile is cut off.
 */
#include "UITiledSprite.h"

#include <algorithm>
#include <cmath>

// The last tile is cut off at 1, and so is its texture.
std::vector<UITiledSprite::AxisTile> UITiledSprite::Divide(float tile, float start, float end) {
    // With a tile of 0.4 and a texture from 0 to 0.5, the tiles begin at 0, 0.4 and 0.8. The last
    // would reach 1.2, so half of it is seen and its texture ends at 0.25. The tile must be
    // greater than 0, or the loop wouldn't end.
    std::vector<AxisTile> all;
    for (int i = 0; float(i) * tile < 1; ++i) {
        const float from = float(i) * tile, to = float(i + 1) * tile;
        const float seen = to > 1 ? (1 - from) / (to - from) : 1;
        all.push_back({from, std::min(to, 1.0f), start + (end - start) * seen});
    }
    return all;
}

void UITiledSprite::OnFill(MeshData& data) {
    constexpr float leastTile = 0.01f;  // fraction of the element
    const IUITexture* const texture = MainTexture();
    if (!CanBeDrawn() || !texture) return;
    const Vector2 pixels = texture->Size(), size = Size();
    if (pixels.x <= 0 || pixels.y <= 0) return;
    const Rect r =
        Atlas()->GetCoordinates() == UIAtlas::Coordinates::Pixels
            ? inner_
            : UIMath::ConvertToPixels(inner_, int(pixels.x), int(pixels.y), UIMath::Snap::Yes);
    const float scale = Atlas()->PixelSize() * PixelSizeFactor();
    Vector2 tile{std::fabs(scale * r.width / size.x), std::fabs(scale * r.height / size.y)};
    // The least size keeps an axis to about 100 tiles. The test is negated so that NaN, which 0 /
    // 0 gives, fails it too. If one axis is too small, both get the least size.
    if (!(tile.x >= leastTile && tile.y >= leastTile)) tile = {leastTile, leastTile};
    const float left = r.x / pixels.x, top = r.y / pixels.y;
    const auto columns = Divide(tile.x, left, r.High().x / pixels.x);
    for (const AxisTile& row : Divide(tile.y, top, r.High().y / pixels.y))
        for (const AxisTile& column : columns) {
            // Rows are counted downwards but y points up, hence the minus signs and the swap of
            // from and to.
            const Vector2 low = Vector2{column.from, -row.to} * size,
                          high = Vector2{column.to, -row.from} * size;
            data.AddVertex(high, {column.end, 1 - top}, color_);
            data.AddVertex({high.x, low.y}, {column.end, 1 - row.end}, color_);
            data.AddVertex(low, {left, 1 - row.end}, color_);
            data.AddVertex({low.x, high.y}, {left, 1 - top}, color_);
        }
}
