/*
 * Finds where a point on a body lies on flat cloth. The constructor builds the sleeves and a table
 * that leads from bones, or else from solids, to them. PieceAt looks up the nearest solid in that
 * table, and the id it returns goes on to RadiusAt and PositionOn. Ids from 0 up are indices into
 * sleeves_, negative ones are flat pieces. The body is held by reference, so it must outlive the
 * Wrapping and keep its solids in the same order.
 */
#include "wrapping.h"

#include "engine/models/mesh_file.h"

#include <algorithm>
#include <numbers>

namespace {
enum FlatPiece { Front = -1, LeftSide = -2, RightSide = -3 };
constexpr float hoodTip = -9;   // centimetres: z where the tip of people/hood.txt begins
constexpr float minDepth = 24;  // centimetres: thinner solids have no sides of their own

bool IsLeftOrRight(const MeshBone& bone) {
    return bone.name.ends_with('L') || bone.name.ends_with('R');
}

Vector3 PositionOfBone(const MeshBone& bone) {
    return Vector3{-bone.position.x, bone.position.y, bone.position.z} / metresPerCentimetre;
}
}  // namespace

Wrapping::Sleeve Wrapping::MakeSleeve(Vector3 top, Vector3 below) {
    const Vector3 down = NormalizedOrUp(below - top), ahead{0, 0, 1};
    // Takes out of +z what runs along the axis, so that angles count from straight ahead. For an
    // axis that points down, front is +z and side is +x.
    const Vector3 front = NormalizedOrUp(ahead - down * Dot(ahead, down));
    return {top, down, front, Cross(front, down)};
}

Wrapping::Wrapping(const Body& body, const std::vector<MeshBone>& bones)
    : body_(body), bounds_(body.GetBounds()), hasBones_(!bones.empty()) {
    if (hasBones_) sleeves_.push_back(MakeSleeve({0, 100, 0}, {0, 0, 0}));
    // An arm or a leg is one sleeve, from its first bone to its last.
    for (std::size_t i = 0; i < bones.size(); ++i) {
        // Parents must come before their children, because their entries in sleeveOf_ are read
        // while it is still being filled.
        const int above = bones[i].parent;
        const auto below = std::ranges::find(bones, int(i), &MeshBone::parent);
        if (bones[i].name == "head") {
            // The pattern of a hood runs together in its tip, not on the forehead.
            sleeveOf_.push_back(int(sleeves_.size()));
            sleeves_.push_back(MakeSleeve({0, 100, hoodTip}, {0, 0, hoodTip}));
        } else if (!IsLeftOrRight(bones[i])) {
            sleeveOf_.push_back(above >= 0 ? sleeveOf_[std::size_t(above)] : 0);
        } else if (above >= 0 && IsLeftOrRight(bones[std::size_t(above)])) {
            sleeveOf_.push_back(sleeveOf_[std::size_t(above)]);
        } else if (below == bones.end()) {
            sleeveOf_.push_back(0);
        } else {
            sleeveOf_.push_back(int(sleeves_.size()));
            sleeves_.push_back(MakeSleeve(PositionOfBone(bones[i]), PositionOfBone(*below)));
        }
    }
    if (hasBones_) return;
    for (const Solid& solid : body.solids) {
        const bool isRound = solid.kind == Solid::Turned || solid.kind == Solid::Ring;
        sleeveOf_.push_back(isRound ? int(sleeves_.size()) : Front);
        const std::vector<float>& n = solid.numbers;
        if (isRound) sleeves_.push_back(MakeSleeve({n[0], 100, n[1]}, {n[0], 0, n[1]}));
    }
}

const Solid& Wrapping::NearestSolid(Vector3 place) const {
    // Solids that cut count as very far away. The body needs at least one solid, since the result
    // is dereferenced.
    return *std::ranges::min_element(body_.solids, {}, [place](const Solid& solid) {
        return solid.cuts ? 1e9f : solid.Distance(place);
    });
}

int Wrapping::PieceAt(Vector3 place, Vector3 normal) const {
    const Solid& solid = NearestSolid(place);
    if (hasBones_) return sleeveOf_[std::size_t(solid.bone)];
    const int sleeve = sleeveOf_[std::size_t(&solid - body_.solids.data())];
    // The top and bottom of a round solid, where the normal is steep, are flat and belong to
    // Front.
    if (sleeve >= 0 && std::abs(normal.y) < 0.8f) return sleeve;
    const Bounds around = solid.GetBounds();
    if (sleeve >= 0 || std::abs(normal.x) < 0.75f || around.high.z - around.low.z < minDepth)
        return Front;
    return normal.x < 0 ? LeftSide : RightSide;
}

float Wrapping::RadiusAt(int piece, Vector3 place) const {
    if (piece < 0) return 0;
    const Sleeve& sleeve = sleeves_[std::size_t(piece)];
    const Vector3 way = place - sleeve.top;
    return std::hypot(Dot(way, sleeve.side), Dot(way, sleeve.front));
}

Vector2 Wrapping::PositionOn(int piece, Vector3 place, float around) const {
    const float behind = bounds_.high.z - place.z;
    // What lies further back is moved up, so the picture runs on over the edge: at a height of 80,
    // the front edge gets -80 and a point 30 behind it -110.
    if (piece == Front) return {place.x, -place.y - behind};
    if (piece == LeftSide) return {bounds_.low.x - behind, -place.y};
    if (piece == RightSide) return {bounds_.high.x + behind, -place.y};
    const Sleeve& sleeve = sleeves_[std::size_t(piece)];
    const Vector3 way = place - sleeve.top;
    // 0 in front and half a turn either way at the back. With 80 around, a quarter turn towards
    // side gives 20.
    const float turn = std::atan2(Dot(way, sleeve.side), Dot(way, sleeve.front));
    return {turn / (2 * std::numbers::pi_v<float>)*around, Dot(way, sleeve.down)};
}
