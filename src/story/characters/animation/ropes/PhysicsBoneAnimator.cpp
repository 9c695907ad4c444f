/*
 * Swings attachments and bone chains on a simulated rope. Fixed steps register the component with
 * the person's animator, create the rope when first needed and move it on. After the clips have
 * posed the body, PostProcessAnimation places each bone by its rope point and lays one of its axes
 * towards the next point; the subclasses choose the axis, and ponytails also limit and soften the
 * turn. The rope and boneInfos_ are made together in Init, and the loop relies on there being one
 * more point than bones.
 */
#include "PhysicsBoneAnimator.h"

#include "RopeLine.h"
#include "engine/models/model.h"
#include "story/characters/animation/CharacterAnimator.h"
#include "story/characters/model/CharacterSearchUtils.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {
constexpr float debugDirLength = 0.15f;
// Two rotations 30 degrees apart have a dot product of cos(15 degrees) = 0.966, because
// quaternions hold half the angle.
constexpr float jumpSimilarity = 0.966f;  // 30 degrees; nobody turns this far in a frame

// The shortest turn from one direction to another, both of length 1.
Quaternion ShortestTurn(Vector3 from, Vector3 to) {
    // The cross product and 1 + dot form an unnormalized quaternion of the wanted turn. From x to
    // y this gives (0, 0, 1) and w = 1, which after division by 1.414 is a quarter turn about z.
    Vector3 axis = Cross(from, to);
    float w = 1 + Dot(from, to);
    if (w < 1e-6f) {  // opposite directions: any perpendicular axis will do
        // The helper axis is the one that from is not close to, so the cross product can't vanish.
        // With w = 0 the result is a half turn.
        axis = std::abs(from.x) < 0.7f ? Cross(from, {1, 0, 0}) : Cross(from, {0, 1, 0});
        w = 0;
    }
    const float length = std::sqrt(Dot(axis, axis) + w * w);
    return {axis.x / length, axis.y / length, axis.z / length, w / length};
}
}  // namespace

void PhysicsBoneAnimator::Members(MemberList& m) {
    m("debugMode", debugMode);
    m("followBones", followBones);
    m("simulationRootSpace", simulationRootSpace);
    m("ropeLength", ropeLength);
    m("ropeGravity", ropeGravity);
    m("ropeLengthMultiplier", ropeLengthMultiplier);
    m("maxDistBeforeIgnoreVelocity", maxDistBeforeIgnoreVelocity);
    m("xzResetForce", xzResetForce);
}

// ---------------------------------------------------------------- the rope
void PhysicsBoneAnimator::OnFixedStep() {
    if (!swingingEnabled || Length(Owner().scale) < 0.0001f) return;
    RegisterWithAnimator();
    if (!ropeSimulation_) Init();
    // Copied at each step, so a changed ropeGravity takes effect at once. The length and
    // xzResetForce are read only in Init.
    ropeSimulation_->Gravity = ropeGravity;
    ropeSimulation_->Simulate();
}

// Attachments may be added after the person's animator was created, or move on to another person.
void PhysicsBoneAnimator::RegisterWithAnimator() {
    auto* const animator = Owner().FindAbove<CharacterAnimator>();
    if (animator == animator_.Get()) return;
    // Stored before the refresh, and compared at each step, so the animator collects its post
    // processors again only after a change.
    animator_ = animator;
    if (animator) animator->RefreshAnimationPostProcessors();
}

// Forgetting the animator makes the next fixed step register again, even under the same person.
void PhysicsBoneAnimator::OnDisabled() { animator_ = {}; }

void PhysicsBoneAnimator::Init() {
    boneInfos_ = {CharacterCodeBoneInfo(Owner(), 0)};
    for (const Ref<Node>& bone : followBones) {
        if (!bone) continue;
        boneInfos_.emplace_back(*bone, int(boneInfos_.size()));
        // Overwritten for each bone, so the distance to the last one counts.
        ropeLength = Length(bone->WorldPosition() - Owner().WorldPosition()) * ropeLengthMultiplier;
    }
    const int bones = int(boneInfos_.size());
    // Adds the share of one more point, towards which the last bone can be directed. With two
    // followBones, the last 0.2 m away, 0.2 * 3.5 = 0.7 becomes 0.7 / 3 * 4 = 0.93 for four
    // points. This changes the field itself, so Init must run only once.
    ropeLength = ropeLength / float(bones) * float(bones + 1);
    ropeSimulation_ = std::make_unique<RopeSimulation>(
        Owner(), ropeLength, bones + 1, maxDistBeforeIgnoreVelocity, simulationRootSpace.Get());
    ropeSimulation_->XZResetForce = xzResetForce;
}

// ---------------------------------------------------------------- the bones
void PhysicsBoneAnimator::PostProcessAnimation() {
    if (!ropeSimulation_ || !Running()) return;
    if (!swingingEnabled) return ResetBones();
    // The person may have jumped since the last step, or faces another way without having turned.
    const Quaternion heading = Heading();
    // Compares with the previous frame only, so a slow turn never adds up to a jump. The exchange
    // stores the new heading in either case.
    if (Similarity(std::exchange(lastHeading_, heading), heading) < jumpSimilarity)
        ropeSimulation_->Hang();
    ropeSimulation_->HangIfJumped();
    // Goes from the top down, because turning a bone also moves the bones below it.
    for (int i = 0; i < int(boneInfos_.size()); ++i) {
        const CharacterCodeBoneInfo& info = boneInfos_[std::size_t(i)];
        Node* const bone = info.Transform.Get();
        if (!bone) continue;
        const Vector3 place = ropeSimulation_->GetSegment(i).PosWorld();
        if (i > 0) {
            bone->SetWorldPosition(place);
            // Keeps the direction to the rope point but restores the distance at rest. The rope is
            // usually longer than the chain, and without this the bones would be pulled apart.
            bone->position = NormalizedOrZero(bone->position) * Length(info.DefaultLocalPosition);
        }
        const Vector3 way = ropeSimulation_->GetSegment(i + 1).PosWorld() - place;
        AlignBoneDirection(info, NormalizedOrZero(way));
    }
}

// Resets the bones, because no clip does that for attachments.
void PhysicsBoneAnimator::ResetBones() const {
    for (const CharacterCodeBoneInfo& info : boneInfos_)
        if (Node* const bone = info.Transform.Get()) {
            bone->position = info.DefaultLocalPosition;
            bone->rotation = info.DefaultLocalRotation;
        }
}

// The person's direction. Without it, baskets wouldn't turn with the person.
Quaternion PhysicsBoneAnimator::Heading() const {
    if (!animator_) return {};
    const auto* const model = animator_->Owner().Find<Model>();
    return model && model->Rig() ? model->Rig()->WorldRotation()
                                 : animator_->Owner().WorldRotation();
}

void PhysicsBoneAnimator::AlignAxis(const CharacterCodeBoneInfo& bone, Vector3 axis, Vector3 atRest,
                                    Vector3 worldDir) const {
    // Two points in the same place give no direction, so the bone keeps its current rotation.
    if (worldDir == Vector3()) return;
    const Quaternion heading = Heading();
    // The rope usually leads down. An axis that points up at rest is therefore laid against it:
    // for a rope along (0, -1, 0), the axis goes to (0, 1, 0).
    const Vector3 wanted = atRest.y > 0 ? -worldDir : worldDir;
    // Starts from the heading and not from the bone's current rotation, so errors don't add up
    // from frame to frame.
    bone.Transform->SetWorldRotation(ShortestTurn(heading(axis), wanted) * heading);
}

void EarringBoneAnimator::AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) {
    AlignAxis(bone, {1, 0, 0}, bone.DefaultRight, worldDir);
}

void HandbagBoneAnimator::AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) {
    AlignAxis(bone, {0, 1, 0}, bone.DefaultUp, worldDir);
}

// ---------------------------------------------------------------- ponytails
void PonytailBoneAnimator::Members(MemberList& m) {
    // The base class must list its members too, or the rope settings of ponytails couldn't be
    // written.
    PhysicsBoneAnimator::Members(m);
    m("clampxRot", clampxRot);
    m("clampyRot", clampyRot);
    m("clampzRot", clampzRot);
    m("blend", blend);
}

void PonytailBoneAnimator::AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) {
    AlignAxis(bone, {1, 0, 0}, bone.DefaultRight, worldDir);
    const Quaternion& rest = bone.DefaultLocalRotation;
    Quaternion& turn = bone.Transform->rotation;
    // turn * rest.Inverse() is the turn away from rest, in the parent's space. By default, a rope
    // 40 degrees off about x is limited to 35, and a blend of 0.5 leaves 17.5.
    turn = Slerp(rest, ClampRotation(turn * rest.Inverse()) * rest, blend);
}

Quaternion PonytailBoneAnimator::ClampRotation(const Quaternion& turn) const {
    constexpr float halfToDegrees = 114.59156f, degreesToHalf = 0.008726646f;
    const auto limited = [&](float part, Vector3 limits) {
        // For a turn about one axis, part / w is the tangent of half the angle. The check for 0
        // avoids 0 / 0 in a half turn about another axis.
        const float degrees = part == 0 ? 0 : std::atan(part / turn.w) * halfToDegrees;
        // Both limits are written as positive numbers; the negative side gets its sign here.
        const float kept = degrees < -limits.x ? -limits.x : std::min(degrees, limits.y);
        return std::tan(kept * degreesToHalf);
    };
    const float x = limited(turn.x, clampxRot), y = limited(turn.y, clampyRot),
                z = limited(turn.z, clampzRot);
    // Rebuilds the quaternion with w = 1 and normalizes it. A turn of 60 degrees about x, limited
    // to 35, has x = tan(17.5 degrees) = 0.315 and ends as (0.301, 0, 0, 0.954).
    const float length = std::sqrt(x * x + y * y + z * z + 1);
    return {x / length, y / length, z / length, 1 / length};
}

// ---------------------------------------------------------------- rebuilt bodies
void PhysicsBoneAnimator::CopyValuesFrom(Node&, Component& other) {
    // Only references to nodes are taken over, since those of the older component lead into the
    // old body. Numbers such as ropeLength stay as they are here.
    const auto* const older = dynamic_cast<const PhysicsBoneAnimator*>(&other);
    if (!older) return;
    Node* top = &Owner();
    while (top->Parent()) top = top->Parent();
    followBones.clear();
    // Bones without a namesake are left out, and the rest keep their order. This must happen
    // before the first fixed step, because Init reads the list only once.
    for (const Ref<Node>& bone : older->followBones)
        if (Node* const twin = bone ? CharacterSearchUtils::FindObject(bone->name, *top) : nullptr)
            followBones.emplace_back(twin);
    const Ref<Node>& space = older->simulationRootSpace;
    if (Node* const twin = space ? CharacterSearchUtils::FindObject(space->name, *top) : nullptr)
        simulationRootSpace = twin;
}

// ---------------------------------------------------------------- debugging
void PhysicsBoneAnimator::OnUpdate() {
    if (!ropeSimulation_) return;
    if (debugMode == RopeDebugMode::RopeLine) DrawLine();
    if (debugMode == RopeDebugMode::EarringDir) DrawDebugDir();
}

void PhysicsBoneAnimator::DrawLine() {
    std::vector<Vector3> places;
    for (int i = 0; i < Points(); ++i) places.push_back(ropeSimulation_->GetSegment(i).PosWorld());
    ShowLine(std::move(places));
}

void PhysicsBoneAnimator::DrawDebugDir() {
    const Vector3 from = Owner().WorldPosition();
    ShowLine({from, from + NormalizedOrZero(ropeSimulation_->EndPos() - from) * debugDirLength});
}

void PhysicsBoneAnimator::ShowLine(std::vector<Vector3> places) {
    // Reuses the node's RopeLine, so that drawing in every frame doesn't add another component
    // each time.
    auto* const known = Owner().Find<RopeLine>();
    (known ? *known : Owner().Add<RopeLine>()).Show(std::move(places));
}

// ---------------------------------------------------------------- held bones
void CharacterBoneOverride::OnCreated() {
    // These are local values, so the node still follows its parent when they are written back
    // after the clips.
    position_ = Owner().position;
    scale_ = Owner().scale;
    rotation_ = Owner().rotation;
}

void CharacterBoneOverride::PostProcessAnimation() {
    Owner().position = position_;
    Owner().scale = scale_;
    Owner().rotation = rotation_;
}
