#include "mesh_builder.h"

#include "engine/draw/draw_list.h"

namespace {
constexpr Vector2 quadCorners[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
constexpr std::uint32_t quadTriangles[2][6] = {{0, 2, 1, 0, 3, 2}, {0, 1, 2, 0, 2, 3}};
constexpr std::uint32_t insetTriangles[2][30] = {
    {0, 4, 5, 0, 5, 1, 1, 5, 6, 1, 6, 2, 2, 6, 7, 2, 7, 3, 3, 7, 4, 3, 4, 0, 4, 7, 6, 4, 6, 5},
    {0, 5, 4, 0, 1, 5, 1, 6, 5, 1, 2, 6, 2, 7, 6, 2, 3, 7, 3, 4, 7, 3, 0, 4, 4, 6, 7, 4, 5, 6}};
}  // namespace

void MeshBuilder::AddCorners(const Matrix& world, Vector2 size, const Rect& t, Colour color) {
    for (const Vector2 corner : quadCorners) {
        vertices.push_back(world(Vector3(corner.x * size.x, corner.y * size.y, 0)));
        uvs.push_back({corner.x < 0 ? t.x : t.x + t.width, corner.y < 0 ? t.y : t.y + t.height});
        colors.push_back(color);
    }
}

void MeshBuilder::AddTriangles(std::size_t first, std::span<const std::uint32_t> corners) {
    for (const std::uint32_t corner : corners) triangles.push_back(std::uint32_t(first) + corner);
}

void MeshBuilder::AddQuad(const Matrix& world, Vector2 size, const Rect& textureCoords,
                          Colour color, bool flip) {
    AddTriangles(vertices.size(), quadTriangles[flip]);
    AddCorners(world, size, textureCoords, color);
}

void MeshBuilder::AddInsetQuad(const Matrix& world, Vector2 size, const Rect& textureCoords,
                               Colour color, Colour edgeColor, float edgeWidth, bool flip) {
    AddTriangles(vertices.size(), insetTriangles[flip]);
    AddCorners(world, size, textureCoords, edgeColor);
    AddCorners(world, size * edgeWidth, textureCoords, color);
}

void MeshBuilder::TransformVertices(const Matrix& world) {
    for (Vector3& vertex : vertices) vertex = world(vertex);
}

void MeshBuilder::Combine(const MeshBuilder& source) {
    AddTriangles(vertices.size(), std::vector(source.triangles));
    vertices.insert(vertices.end(), source.vertices.begin(), source.vertices.end());
    uvs.insert(uvs.end(), source.uvs.begin(), source.uvs.end());
    colors.insert(colors.end(), source.colors.begin(), source.colors.end());
}

std::unique_ptr<Mesh> MeshBuilder::MakeMesh() const {
    std::vector<MeshVertex> made;
    for (std::size_t i = 0; i < vertices.size(); ++i)
        made.push_back(
            {.position = vertices[i], .texel = uvs[i], .colour = Premultiplied(colors[i])});
    return std::make_unique<Mesh>(made, triangles);
}
