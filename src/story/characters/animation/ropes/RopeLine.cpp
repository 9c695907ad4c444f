/*
 * Builds a mesh of flat strips between neighbouring points and draws it, anew in each call, so
 * points given to Show appear with the next draw.
 */
#include "RopeLine.h"

#include "engine/draw/mesh.h"
#include "engine/node/node.h"

RopeLine::RopeLine() = default;
RopeLine::~RopeLine() = default;

// Draws two crossed strips, so that the line is visible from all sides.
void RopeLine::Draw(DrawList& list) {
    if (points_.size() < 2) return;
    // The points are in world space, but the mesh is drawn in the space of the owner.
    const Matrix inside = Owner().WorldMatrix().Inverse();
    std::vector<MeshVertex> corners;
    std::vector<std::uint32_t> triangles;
    for (std::size_t i = 0; i + 1 < points_.size(); ++i)
        for (const Vector3 side : {Vector3{width / 2, 0, 0}, Vector3{0, 0, width / 2}}) {
            const auto first = std::uint32_t(corners.size());
            for (const Vector3 place : {points_[i] - side, points_[i] + side, points_[i + 1] + side,
                                        points_[i + 1] - side})
                corners.push_back({.position = inside(place)});
            // The last six corners repeat the first six in reverse, so each strip has a front on
            // both sides.
            for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3, 2, 1, 0, 3, 2, 0})
                triangles.push_back(first + corner);
        }
    mesh_ = std::make_unique<Mesh>(corners, triangles);
    list.SetMaterial(nullptr);
    list.Draw(*mesh_);
}
