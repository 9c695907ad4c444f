// The things that lie on heaps. A new kind is a file in content/shapes/heap/ and a line in here.
#pragma once
#include "engine/solids/bodies.h"

#include <string_view>
#include <vector>

namespace heap {
struct PieceKind {
    std::string_view id;  // the name of its shape file, too
    Vector3
        collectedOrientationEuler;    // in which it is shown from above, on the shelf and on icons
    std::string_view sound = "wood";  // what it sounds like: "minigames/heap-wood"

    Turn CollectedOrientation() const { return Turn::FromAngles(collectedOrientationEuler); }
};

const std::vector<PieceKind>& AllPieceKinds();
const PieceKind* FindPieceKind(std::string_view id);

struct BoxAround {
    Vector3 low, high;
    Vector3 Size() const { return high - low; }
    Vector3 Centre() const { return (low + high) / 2; }
};

// Some points of a shape, as large as its file has it: those that are drawn from afar, since heaps
// ask for them all the time. None when it can't be read: see the log.
class PieceShape {
public:
    explicit PieceShape(const PieceKind& kind);

    const PieceKind& Kind() const { return kind_; }
    // Around the thing when it is turned like this.
    BoxAround Around(const Turn& turn) const;
    // As solid as it falls: without dents, and in this scale.
    solids::Hull HullFor(float scale) const;

private:
    const PieceKind& kind_;
    std::vector<Vector3> points_;
};
}  // namespace heap
