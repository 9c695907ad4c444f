#include "PieceKinds.h"

#include "engine/models/mesh_file.h"

#include <algorithm>
#include <set>

namespace heap {
const std::vector<PieceKind>& AllPieceKinds() {
    static const std::vector<PieceKind> all{
        {"spool", {0, 20, 90}},
        {"button", {}},
        {"thimble", {55, 0, 0}, "brass"},
        {"wool", {35, 30, 0}, "wool"},
        {"pincushion", {25, 0, 0}, "wool"},
        {"shell", {}},
        {"cup", {42, 0, 0}},
        {"lemon", {}, "wool"},
        {"bell", {65, 0, 0}, "brass"},
        {"buckle", {}, "brass"},
    };
    return all;
}

const PieceKind* FindPieceKind(std::string_view id) {
    const auto found = std::ranges::find(AllPieceKinds(), id, &PieceKind::id);
    return found != AllPieceKinds().end() ? &*found : nullptr;
}

PieceShape::PieceShape(const PieceKind& kind) : kind_(kind) {
    const SharedMeshFile file = FindMeshFile("heap/" + std::string(kind.id));
    if (!file) return;
    for (const MeshPart& part : file->parts)
        for (const std::uint16_t i :
             std::set(part.lowDetailTriangles.begin(), part.lowDetailTriangles.end()))
            points_.push_back(part.points[i].position);
}

BoundingBox PieceShape::GetBounds(const Quaternion& turn) const {
    if (points_.empty()) return {{-1, -1, -1}, {1, 1, 1}};
    BoundingBox box{turn(points_[0]), turn(points_[0])};
    for (const Vector3& point : points_) {
        const Vector3 p = turn(point);
        box.low = {std::min(box.low.x, p.x), std::min(box.low.y, p.y), std::min(box.low.z, p.z)};
        box.high = {std::max(box.high.x, p.x), std::max(box.high.y, p.y),
                    std::max(box.high.z, p.z)};
    }
    return box;
}

solids::Hull PieceShape::HullFor(float scale) const {
    std::vector<Vector3> points;
    for (const Vector3& point : points_) points.push_back(point * scale);
    if (points.empty()) points = {{-1, -1, -1}, {1, -1, 1}, {-1, 1, 1}, {1, 1, -1}};
    return solids::Hull::FromPoints(points);
}
}  // namespace heap
