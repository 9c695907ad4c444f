/*
 * Makes a cloth out of the quads that Tiled9BoxMesh has built. PostMeshBuild gives corners at the
 * same grid point one shared bone, and CreatePhysics turns the bones into bodies with hinges,
 * springs and limits. From then on OnFixedStep remembers where the bodies were, OnUpdate moves
 * strayed edge bones back, and OnEndOfFrame writes the interpolated positions into the quads.
 * Without rigid bodies the bones keep their first positions, so the cloth stays flat.
 */
#include "CurtainMesh.h"

#include "engine/node/node.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <limits>
#include <numbers>
#include <utility>

constexpr float noLimit = std::numeric_limits<float>::max();

void CurtainMesh::Members(MemberList& m) {
    Tiled9BoxMesh::Members(m);
    m("kinematicEdges", kinematicEdges_);
    m("clampEdges", clampEdges_);
    m("clampTolerance", clampTolerance_);
    m("boneMass", boneMass_);
    m("boneGravityScale", boneGravityScale_);
    m("boneDrag", boneDrag_);
    m("sidewaysSpringFrequency", sidewaysSpringFrequency_);
    m("sidewaysSpringDamping", sidewaysSpringDamping_);
    m("downwardsHingeAngleLimit", downwardsHingeAngleLimit_);
    m("useRigidBodies", useRigidBodies_);
    m("debugExplosion", debugExplosion_);
    m("debugExplosionPower", debugExplosionPower_);
    m("debugExplosionRadius", debugExplosionRadius_);
    m("debugLocationPosition", debugLocationPosition_);
}

// ---------------------------------------------------------------- bones
// Returns the same key for all vertices at the same point.
Coord CurtainMesh::GetBoneLookup(Vector2 vertex) const {
    // With a tesselation of 2, the vertex (0.5, -1.5) gets the key (1, -3). The product must be
    // whole, because the conversion cuts off fractions: with a tesselation of 1 and an odd width,
    // -0.5 and 0.5 would share the key 0.
    return {int(vertex.x * float(Tesselation())), int(vertex.y * float(Tesselation()))};
}

auto CurtainMesh::FindBone(Coord key) -> Bone* {
    // The pointer is valid until bones_ grows, so use it before adding another bone.
    const auto found = std::ranges::find(bones_, key, &Bone::key);
    return found == bones_.end() ? nullptr : &*found;
}

void CurtainMesh::PostMeshBuild() {
    clampedTransforms_.clear();
    bones_.clear();
    skin_.clear();
    world_.emplace();
    // skin_ gets its entries in the order of mesh_.quads, which OnEndOfFrame relies on.
    for (const MeshHelper::Quad& quad : mesh_.quads)
        for (auto& corners = skin_.emplace_back(); const std::size_t i : {0, 1, 2, 3})
            corners[i] = AddBone(quad.positions[i]);
    if (useRigidBodies_) CreatePhysics();
}

std::size_t CurtainMesh::AddBone(Vector2 place) {
    const Coord key = GetBoneLookup(place);
    // Returns an index, since pointers into bones_ would break while it is still growing.
    if (const Bone* const known = FindBone(key)) return std::size_t(known - bones_.data());
    bones_.push_back({.key = key, .body = {}, .previousPosition = place, .position = place});
    return bones_.size() - 1;
}

// ---------------------------------------------------------------- bodies
void CurtainMesh::CreatePhysics() {
    // All bodies must exist before the next loop, because AttachBone joins a bone to neighbours
    // that may come later in bones_.
    for (Bone& bone : bones_) {
        bone.body = world_->Add(
            {.position = bone.position, .gravityScale = boneGravityScale_, .damping = boneDrag_});
        // It collides with nothing, but without a size it wouldn't swing.
        constexpr float size = 0.25f;
        bone.body.AddCircle({}, size, {.isSensor = true, .collidesWith = 0});
        bone.body.SetMass(boneMass_);
    }
    for (Bone& bone : bones_) AttachBone(bone);
    for (std::size_t i = 0; i < bones_.size(); ++i) ConstrainEdge(i);
}

void CurtainMesh::AttachBone(Bone& bone) {
    const float limit = downwardsHingeAngleLimit_ * std::numbers::pi_v<float> / 180;
    // A bone with nothing above it belongs to the upper edge. Forces don't move it, so the rest
    // can hang from it.
    if (const Bone* const up = FindBone(bone.key + Coord::Up))
        world_->AddHinge(up->body, bone.body,
                         {.at = up->position, .lowest = -limit, .highest = limit});
    else
        bone.body.SetMoves(physics::Moves::ByOrder);
    // Both neighbours are handled from each bone, so a pair side by side gets two springs, one
    // added by each of them.
    for (const Coord side : {Coord::Left, Coord::Right})
        if (const Bone* const beside = FindBone(bone.key + side))
            world_->AddSpring(bone.body, beside->body,
                              {.from = beside->position,
                               .to = beside->position,
                               .frequency = sidewaysSpringFrequency_,
                               .dampingRatio = sidewaysSpringDamping_});
}

void CurtainMesh::ConstrainEdge(std::size_t index) {
    Bone& bone = bones_[index];
    const bool hasLeft = FindBone(bone.key + Coord::Left),
               hasRight = FindBone(bone.key + Coord::Right),
               hasDown = FindBone(bone.key + Coord::Down);
    // Bones inside the cloth need no limits. Those inside the upper edge leave here as well, as
    // AttachBone has already fixed them.
    if (hasLeft && hasRight && hasDown) return;
    // With a bone below, it can only be the left or right neighbour that is missing, so this is a
    // side edge above its lowest point.
    if (hasDown && kinematicEdges_) return bone.body.SetMoves(physics::Moves::ByOrder);
    if (!clampEdges_) return;
    // Starts without limits and then narrows some sides. With a tolerance of 0.25, the lowest
    // right corner at (1.5, -3) must keep x at 1.25 or more and y at -3.25 or more, but may move
    // freely up and to the right.
    ClampedTransform clamped{index, {-noLimit, -noLimit}, {noLimit, noLimit}};
    if (hasLeft)
        clamped.minimum.x = bone.position.x - clampTolerance_;
    else
        clamped.maximum.x = bone.position.x + clampTolerance_;
    if (!hasDown) clamped.minimum.y = bone.position.y - clampTolerance_;
    clampedTransforms_.push_back(clamped);
}

// ---------------------------------------------------------------- movements
void CurtainMesh::AddExplosion(Vector2 origin, float radius, float power, bool xAxis, bool yAxis) {
    for (Bone& bone : bones_) {
        // An axis that isn't chosen counts neither for the direction nor for the distance. Without
        // the y axis, a radius of 2 gives a bone 1 to the right of the origin half the power,
        // whatever its height.
        const Vector2 away =
            (bone.position - origin) * Vector2{xAxis ? 1.0f : 0.0f, yAxis ? 1.0f : 0.0f};
        const float distance = Length(away);
        // A bone right at the origin has no direction to be pushed in. These tests also skip all
        // bones if the radius is 0, so neither division is by 0.
        if (!bone.body || distance > radius || distance <= 0.00001f) continue;
        bone.body.AddForce(away / distance * (distance / radius * power));
    }
}

// The node is at the upper edge, so the cloth shrinks upwards. A negative scale would flip it
// above that edge.
void CurtainMesh::ScaleCurtain(float scale) { Owner().scale = {1, std::max(scale, 0.0f), 1}; }

void CurtainMesh::OnFixedStep() {
    for (Bone& bone : bones_)
        if (bone.body) bone.previousPosition = bone.body.Position();
}

void CurtainMesh::OnUpdate() {
    if (std::exchange(debugExplosion_, false))
        AddExplosion(debugLocationPosition_, debugExplosionRadius_, debugExplosionPower_, true,
                     true);
    // Limits exist only if CreatePhysics ran, so these bones have bodies.
    for (const ClampedTransform& clamped : clampedTransforms_) {
        physics::Body& body = bones_[clamped.bone].body;
        const Vector2 place = body.Position();
        const Vector2 allowed{std::clamp(place.x, clamped.minimum.x, clamped.maximum.x),
                              std::clamp(place.y, clamped.minimum.y, clamped.maximum.y)};
        if (allowed != place) body.MoveTo(allowed);
    }
}

// Bodies move in fixed steps. They are drawn between the last two.
void CurtainMesh::OnEndOfFrame() {
    for (Bone& bone : bones_)
        if (bone.body)
            bone.position =
                LerpNoClamp(bone.previousPosition, bone.body.Position(), frameClock.stepFraction);
    // Corners that share a bone get the same position, which keeps the cloth free of gaps.
    for (std::size_t quad = 0; quad < skin_.size(); ++quad)
        for (const std::size_t i : {0, 1, 2, 3})
            mesh_.quads[quad].positions[i] = bones_[skin_[quad][i]].position;
}
