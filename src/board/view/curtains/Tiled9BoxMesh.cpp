/*
 * Builds the quads for a block of cells and draws them with one sheet. Build has AddCell pick the
 * part of the sheet for each cell and split the cell into smaller quads, then calls PostMeshBuild,
 * where a derived class can work on the finished mesh.
 */
#include "Tiled9BoxMesh.h"

#include "engine/draw/picture.h"

#include <algorithm>

void Tiled9BoxMesh::Members(MemberList& m) {
    m("atlasType", atlasType_);
    m("sheet", sheet_);
}

// The order is lower left, lower right, upper left, upper right. GetTessellatedUVs depends on it
// when it takes the width from corners 0 and 1 and the height from 0 and 2.
static MeshHelper::Corners CornersOf(float left, float bottom, float width, float height) {
    return {Vector2{left, bottom},
            {left + width, bottom},
            {left, bottom + height},
            {left + width, bottom + height}};
}

MeshHelper::Corners Tiled9BoxMesh::GetUVs(bool isTop, bool isBottom, bool isLeft,
                                          bool isRight) const {
    constexpr float third = 1.0f / 3;
    // Rows count from the bottom, so the top right cell gets column 2 and row 2, which begins at
    // (2/3, 2/3).
    const int column = isLeft ? 0 : isRight ? 2 : 1, row = isTop ? 2 : isBottom ? 0 : 1;
    return atlasType_ == AtlasType::Atlas1x3
               ? CornersOf(float(column) * third, 0, third, 1)
               : CornersOf(float(column) * third, float(row) * third, third, third);
}

MeshHelper::Corners Tiled9BoxMesh::GetTessellatedUVs(const MeshHelper::Corners& fullQuad,
                                                     float xRatio, float yRatio,
                                                     float tesselationSize) {
    const float width = fullQuad[1].x - fullQuad[0].x, height = fullQuad[2].y - fullQuad[0].y;
    // For a part that begins at 1/3 and is 1/3 wide, a ratio and size of 0.5 give a start of 1/2
    // and a width of 1/6.
    return CornersOf(fullQuad[0].x + std::clamp(xRatio, 0.0f, 1.0f) * width,
                     fullQuad[0].y + std::clamp(yRatio, 0.0f, 1.0f) * height,
                     tesselationSize * width, tesselationSize * height);
}

void Tiled9BoxMesh::Build(int width, int height) {
    mesh_.quads.clear();
    for (int column = 0; column < width; ++column)
        for (int row = 0; row < height; ++row) AddCell(column, row, width, height);
    PostMeshBuild();
}

void Tiled9BoxMesh::AddCell(int column, int row, int width, int height) {
    const MeshHelper::Corners whole =
        GetUVs(row == height - 1, row == 0, column == 0, column == width - 1);
    // In a block 3 wide and 2 high, the first column begins at -1.5 and the upper row at -1, so it
    // ends at 0.
    const float left = float(column) - float(width) / 2, bottom = float(row - height);
    const int parts = Tesselation();
    const float size = 1 / float(parts);
    for (int i = 0; i < parts; ++i)
        for (int j = 0; j < parts; ++j) {
            // Cells have a size of 1, so x and y serve both as offsets and as ratios.
            const float x = float(i) * size, y = float(j) * size;
            mesh_.quads.push_back({CornersOf(left + x, bottom + y, size, size),
                                   GetTessellatedUVs(whole, x, y, size),
                                   {}});
        }
}

void Tiled9BoxMesh::Draw(DrawList& list) {
    if (!sheet_) return;
    list.SetMaterial(nullptr);
    mesh_.Draw(list, *sheet_, {});
}
