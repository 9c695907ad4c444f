// Places pictures on cloth, in centimetres. They go around bodies, arms, legs and round furniture
// like a sleeve. On other furniture they hang down in front and continue on top, with seams only at
// the sides.
#pragma once
#include "solid.h"

struct MeshBone;

class Wrapping {
public:
    Wrapping(const Body& body, const std::vector<MeshBone>& bones);

    // Returns an id for the piece of cloth at this place.
    int PieceAt(Vector3 place, Vector3 normal) const;
    float RadiusAt(int piece, Vector3 place) const;  // 0 if the piece doesn't go all around
    Vector2 PositionOn(int piece, Vector3 place, float around) const;

private:
    // Goes around an axis that points down, with the seam at the back.
    struct Sleeve {
        Vector3 top, down, front, side;
    };
    static Sleeve MakeSleeve(Vector3 top, Vector3 below);
    const Solid& NearestSolid(Vector3 place) const;

    const Body& body_;
    Bounds bounds_;
    std::vector<Sleeve> sleeves_;
    std::vector<int> sleeveOf_;  // of each bone, or of each solid if there are no bones; -1 is flat
    bool hasBones_;
};
