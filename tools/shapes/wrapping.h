// How a picture lies on cloth, in centimetres. It goes around bodies, arms and legs like a sleeve;
// on furniture it hangs down in front and goes on over what faces up, with seams at the sides only.
#pragma once
#include "solid.h"

struct MeshBone;

class Wrapping {
public:
    Wrapping(const Body& body, const std::vector<MeshBone>& bones);

    // Each piece of cloth has a number.
    int PieceAt(Vector3 place, Vector3 normal) const;
    float RadiusAt(int piece, Vector3 place) const;  // 0 of what doesn't close
    Vector2 PlaceOn(int piece, Vector3 place, float around) const;

private:
    // Wound about an axis that goes down, beginning behind.
    struct Sleeve {
        Vector3 top, down, front, side;
    };
    static Sleeve Around(Vector3 top, Vector3 below);
    const Solid& NearestSolid(Vector3 place) const;

    const Body& body_;
    Bounds bounds_;
    std::vector<Sleeve> sleeves_;
    std::vector<int> sleeveOf_;  // of each bone, or else of each solid; -1 is flat
    bool hasBones_;
};
