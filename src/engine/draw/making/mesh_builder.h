// Builds a mesh from rectangles.
#pragma once
#include "engine/draw/mesh.h"
#include "foundation/values/colour.h"
#include "foundation/values/matrix.h"
#include "foundation/values/rect.h"

#include <array>
#include <vector>

class MeshBuilder {
public:
    std::vector<Vector3> vertices;
    std::vector<Vector2> uvs;
    std::vector<Colour> colors;
    std::vector<std::uint32_t> triangles;

    void Clear() { *this = {}; }

    // The size is half the width and height. Flipped quads are seen from behind.
    void AddQuad(const Matrix& world, Vector2 size, const Rect& textureCoords, Colour color,
                 bool flip);
    // Adds a quad with an edge in another colour. edgeWidth is the size of the inner rectangle,
    // relative to the whole.
    void AddInsetQuad(const Matrix& world, Vector2 size, const Rect& textureCoords, Colour color,
                      Colour edgeColor, float edgeWidth, bool flip);
    void TransformVertices(const Matrix& world);
    void Combine(const MeshBuilder& source);
    std::unique_ptr<Mesh> MakeMesh() const;

private:
    void AddCorners(const Matrix& world, Vector2 size, const Rect& textureCoords, Colour color);
    void AddTriangles(std::size_t first, std::span<const std::uint32_t> corners);
};
