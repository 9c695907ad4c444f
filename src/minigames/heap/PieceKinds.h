// The things that lie on heaps. A new kind is a file in content/shapes/heap/ and a line in
// PieceKinds.cpp.
#pragma once
#include "engine/solids/bodies.h"

#include <string_view>
#include <vector>

namespace heap {
struct PieceKind {
    std::string_view id;                // also the name of its shape file
    Vector3 collectedOrientationEuler;  // its rotation on the shelf and on icons, seen from above
    std::string_view sound = "wood";    // name of a node below Sounds in TripleMatchScene.json

    Quaternion CollectedOrientation() const {
        return Quaternion::FromAngles(collectedOrientationEuler);
    }
};

const std::vector<PieceKind>& AllPieceKinds();
const PieceKind* FindPieceKind(std::string_view id);

struct BoundingBox {
    Vector3 low, high;
    Vector3 Size() const { return high - low; }
    Vector3 Centre() const { return (low + high) / 2; }
};

// The points of a thing's shape, in the units of its file. They're taken from the simplified
// version that is drawn from afar, because heaps use them all the time and fewer points are faster.
// Empty if the file can't be read; the log has the reason.
class PieceShape {
public:
    explicit PieceShape(const PieceKind& kind);

    const PieceKind& Kind() const { return kind_; }
    // The box around the thing when it's turned like this.
    BoundingBox GetBounds(const Quaternion& turn) const;
    // The convex hull for the physics, at this scale.
    solids::Hull HullFor(float scale) const;

private:
    const PieceKind& kind_;
    std::vector<Vector3> points_;
};
}  // namespace heap
