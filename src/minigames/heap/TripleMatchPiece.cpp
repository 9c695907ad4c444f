/*
 * Carries one piece from the heap to the shelf and out of sight. Step() takes the pose from one
 * source at a time: a running flight first, then the compartment, then the physics body. Collect()
 * and AnimateMerge() only prepare a flight, which later steps carry out. Both poses are kept, the
 * last and the new one, so that a view can blend between them.
 */
#include "TripleMatchPiece.h"

#include <algorithm>

namespace heap {
// Pieces rise quickly at first, so that they fly over everything around them.
const PieceAnimationCurves& PieceAnimationCurves::Default() {
    static const PieceAnimationCurves usual = [] {
        PieceAnimationCurves c;
        c.collectMoveCurve = Curve::EaseInOut(0, 0, 1, 1);
        // The height is back at 0 when the flight ends, so the piece lands exactly on its target.
        c.collectHeightCurve = Curve({{0, 0, 0, 5}, {0.4f, 1, 0, 0}, {1, 0, -1, 0}});
        c.collectHeightOffset = {0, 9, 0};
        // The pieces move together between 0.25 and 0.7 of the merge and shrink from 0.65 on. With
        // 0.4 seconds in all, they meet at 0.28 and are gone at 0.4.
        c.mergeMoveCurve = Curve({{0.25f, 0, 0, 0}, {0.7f, 1, 3, 0}});
        c.mergeMoveHeightCurve = Curve({{0, 0, 0, 3}, {0.4f, 1}, {1, 0}});
        c.mergeHeightOffset = {0, 2, 0};
        c.mergeScaleCurve = Curve({{0.65f, 0, 0, 0}, {1, 1, 5, 0}});
        return c;
    }();
    return usual;
}

float TripleMatchPiece::CalucateStartSize(const PieceShape& shape, float targetSize) {
    // Measures the shape as it lies on the shelf. Sides of 1, 2 and 3 have an average of 2, so a
    // target of 4 gives a scale of 2.
    const Vector3 size = shape.GetBounds(shape.Kind().CollectedOrientation()).Size();
    return targetSize / ((size.x + size.y + size.z) / 3);
}

// Fields are initialised in the order of the class, so defaultScale_ is ready for pose_, and pose_
// for lastPose_. The body points back to this piece, which therefore has to stay where it is in
// memory.
TripleMatchPiece::TripleMatchPiece(const PieceShape& shape, solids::World& world,
                                   const solids::Hull& hull, Vector3 place, const Quaternion& turn)
    : shape_(shape),
      world_(world),
      body_(world.Add(hull, {.position = place,
                             .rotation = turn,
                             .mass = 0.5f,  // so a finger can push them aside
                             .friction = 0.6f,
                             .bounciness = 0.1f,
                             .damping = 0.15f,
                             .angularDamping = 0.4f,
                             .owner = this})),
      defaultScale_(CalucateStartSize(shape, PieceSpawnSize)),
      pose_{place, turn, defaultScale_},
      lastPose_(pose_) {}

TripleMatchPiece::~TripleMatchPiece() { LeaveWorld(); }

void TripleMatchPiece::LeaveWorld() {
    // Empties body_ before the removal, so a second call, as from the destructor after Collect(),
    // does nothing.
    if (body_) world_.Remove(std::exchange(body_, {}));
}

Vector3 TripleMatchPiece::CentrePos() const {
    return pose_.position + shape_.GetBounds(pose_.rotation).Centre() * pose_.scale;
}

// ---------------------------------------------------------------- on the heap
void TripleMatchPiece::SetHighlighted(bool selected) {
    constexpr float lift = 0.2f, larger = 1.1f;
    // The flag is stored even without a body, but the size and place then stay as they are.
    if (std::exchange(selected_, selected) == selected || !body_) return;
    pose_.scale = defaultScale_ * (selected ? larger : 1);
    if (selected) body_.MoveTo(body_.Position() + Vector3{0, lift, 0}, body_.GetRotation());
}

void TripleMatchPiece::Hop() {
    if (body_) body_.SetVelocity({0, 8, 0});
}

void TripleMatchPiece::HoldInFront(float height) {
    if (!body_) return;
    body_.Hold();
    body_.MoveTo({pose_.position.x, height, pose_.position.z},
                 shape_.Kind().CollectedOrientation());
}

void TripleMatchPiece::KeepInside(const BoundingBox& area) {
    if (!body_) return;
    const Vector3 place = body_.Position();
    // There is no upper limit for the height, so pieces may still be above the area.
    const Vector3 inside{std::clamp(place.x, area.low.x, area.high.x),
                         std::max(place.y, area.low.y),
                         std::clamp(place.z, area.low.z, area.high.z)};
    if (inside != place) body_.MoveTo(inside, body_.GetRotation());
}

// ---------------------------------------------------------------- on the shelf
PiecePose TripleMatchPiece::CalucateCentredPos(Vector3 targetWorldPos, float targetSize) const {
    const Quaternion turn = shape_.Kind().CollectedOrientation();
    const BoundingBox box = shape_.GetBounds(turn);
    // A box of 2 x 1 x 4 with a target of 2 gets the scale 0.5. Its centre, scaled too, is then
    // subtracted, because a shape's origin needn't be its middle.
    const float scale = targetSize / std::max(box.Size().x, box.Size().z);
    return {targetWorldPos - box.Centre() * scale, turn, scale};
}

// Removes the thing from the physics immediately, because it would push the others around.
void TripleMatchPiece::Collect(const CollectionSlot& slot) {
    OnColllect.Raise();
    // Must come before LeaveWorld(), because without a body the larger size wouldn't be reset and
    // the flight would start from it.
    SetHighlighted(false);
    slot_ = &slot;
    LeaveWorld();
    flight_ = Flight{pose_, CalucateCentredPos(slot.position, slot.PieceSize),
                     PieceAnimationCurves::Default().collectionDuration};
}

void TripleMatchPiece::AnimateMerge(Vector3 targetPos, bool isDestination) {
    // Otherwise Slide() would take over after the flight and give the piece its full size again.
    slot_ = nullptr;
    flight_ = Flight{
        pose_, {targetPos, pose_.rotation, 0}, PieceAnimationCurves::Default().mergeDuration};
    flight_->isMerge = true;
    flight_->moves = !isDestination;
}

void TripleMatchPiece::StepFlight(float seconds) {
    const PieceAnimationCurves& c = PieceAnimationCurves::Default();
    Flight& f = *flight_;
    f.time = std::min(f.time + seconds, f.seconds);
    const float part = f.time / f.seconds;
    // Keeps the piece between its two poses even where a curve swings past 0 or 1. The heights
    // aren't limited in this way.
    const auto limited = [part](const Curve& curve) { return std::clamp(curve(part), 0.0f, 1.0f); };
    const float way = limited(f.isMerge ? c.mergeMoveCurve : c.collectMoveCurve);
    const Vector3 height = f.isMerge ? c.mergeHeightOffset * c.mergeMoveHeightCurve(part)
                                     : c.collectHeightOffset * c.collectHeightCurve(part);
    if (f.moves) pose_.position = LerpNoClamp(f.from.position, f.to.position, way) + height;
    pose_.scale =
        LerpNoClamp(f.from.scale, f.to.scale, f.isMerge ? limited(c.mergeScaleCurve) : way);
    if (!f.isMerge) pose_.rotation = Slerp(f.from.rotation, f.to.rotation, way);
    // Has to be last, because f refers to the flight that is destroyed here.
    if (f.time >= f.seconds) flight_.reset();
}

// Moves straight to its compartment, even if the window has changed.
void TripleMatchPiece::Slide(float seconds) {
    // Works out the target anew in each step, so it follows a compartment that moves. A step of
    // 0.02 seconds covers at most 0.2 units, and the last one lands on the target, which also
    // avoids a division by a length of 0.
    const PiecePose target = CalucateCentredPos(slot_->position, slot_->PieceSize);
    const Vector3 way = target.position - pose_.position;
    const float step = PieceAnimationCurves::Default().slotChangeSpeed * seconds;
    pose_.position =
        Length(way) <= step ? target.position : pose_.position + way * (step / Length(way));
    pose_.scale = target.scale;
}

void TripleMatchPiece::Step(float seconds) {
    // A slot changed during a flight has no effect until the flight ends, because the flight keeps
    // its own target.
    lastPose_ = pose_;
    if (flight_)
        StepFlight(seconds);
    else if (slot_)
        Slide(seconds);
    else if (body_)
        pose_ = {body_.Position(), body_.GetRotation(), pose_.scale};
}
}  // namespace heap
