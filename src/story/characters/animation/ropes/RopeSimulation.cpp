/*
 * Moves the points of a rope without storing their speed, which is the difference between posNow
 * and posOld. Simulate first lets each point but the anchor move freely, then corrects the
 * distances between neighbours again and again. All of this happens in simulation space, or in
 * world space if no root node is given.
 */
#include "RopeSimulation.h"

#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

// Correcting one pair disturbs the pair before it, so it takes many rounds to come close to the
// right distances.
static constexpr int numConstraintIterations = 25;
static constexpr float jumpDistance = 0.25f;  // metres; nobody walks or turns this far in a frame

Vector3 NormalizedOrZero(Vector3 v) {
    const float length = Length(v);
    return length > 0.00001f ? v / length : Vector3();
}

Vector3 RopeSegment::PosWorld() const {
    return simulationSpace ? simulationSpace->WorldMatrix()(posNow) : posNow;
}

RopeSimulation::RopeSimulation(Node& startConstraint, float ropeLength, int numSegments,
                               float maxDistBeforeIgnoreVelocity, Node* simulationSpaceRoot)
    : segmentSpacing_(ropeLength / float(numSegments)),
      maxDistBeforeIgnoreVelocity_(maxDistBeforeIgnoreVelocity),
      startConstraint_(startConstraint),
      simulationSpaceRoot_(simulationSpaceRoot),
      ropeSegments_(std::size_t(numSegments), RopeSegment({}, simulationSpaceRoot)) {
    Hang(StartConstraintPos());
}

void RopeSimulation::Hang(Vector3 anchor) {
    for (RopeSegment& segment : ropeSegments_) {
        // Equal positions mean no speed, so the rope starts at rest.
        segment.posNow = segment.posOld = anchor;
        anchor.y -= segmentSpacing_;
    }
}

// Compares the anchor with the place where the first point was left. After a jump, the constraints
// would otherwise drag the whole rope across the gap.
void RopeSimulation::HangIfJumpedTo(Vector3 anchor) {
    if (Length(anchor - StartPos()) > jumpDistance) Hang(anchor);
}

// ---------------------------------------------------------------- spaces
Vector3 RopeSimulation::ToSimulationSpace(Vector3 pos) const {
    return simulationSpaceRoot_ ? simulationSpaceRoot_->WorldMatrix().Inverse()(pos) : pos;
}

Vector3 RopeSimulation::ToWorldSpace(Vector3 pos) const {
    return simulationSpaceRoot_ ? simulationSpaceRoot_->WorldMatrix()(pos) : pos;
}

Vector3 RopeSimulation::StartConstraintPos() const {
    return ToSimulationSpace(startConstraint_->WorldPosition());
}

// ---------------------------------------------------------------- steps
void RopeSimulation::Simulate() {
    const Vector3 anchor = StartConstraintPos();
    HangIfJumpedTo(anchor);
    for (std::size_t i = 1; i < ropeSegments_.size(); ++i) {
        RopeSegment& segment = ropeSegments_[i];
        Vector3 velocity = segment.posNow - segment.posOld;
        if (Length(velocity) > maxDistBeforeIgnoreVelocity_) velocity = {};
        // This has to come before posNow changes, or the next step would see no speed.
        segment.posOld = segment.posNow;
        segment.posNow =
            PullTowardsAnchor(segment.posNow + velocity + Gravity * frameClock.fixedStep, anchor);
    }
    for (int i = 0; i < numConstraintIterations; ++i) ConstrainDistances(anchor);
}

// Doesn't pull along axes with positive gravity.
Vector3 RopeSimulation::PullTowardsAnchor(Vector3 pos, Vector3 anchor) const {
    if (XZResetForce <= 0) return pos;
    // Gravity of 0 or less gives the full share of 1, 0.004 gives 0.6, and 0.01 or more gives 0.
    const auto share = [](float gravity) { return 1 - std::clamp(100 * gravity, 0.0f, 1.0f); };
    const Vector3 way =
        (anchor - pos) * Vector3{share(Gravity.x), share(Gravity.y), share(Gravity.z)};
    return pos + NormalizedOrZero(way) *
                     (frameClock.fixedStep * XZResetForce * std::min(Length(way), 1.0f));
}

void RopeSimulation::ConstrainDistances(Vector3 anchor) {
    ropeSegments_.front().posNow = anchor;
    for (std::size_t i = 0; i + 1 < ropeSegments_.size(); ++i) {
        Vector3 &a = ropeSegments_[i].posNow, &b = ropeSegments_[i + 1].posNow;
        // With a spacing of 0.1 and a distance of 0.14, both points move 0.02 towards each other.
        // In the first pair the anchor stays, so the other point moves the whole 0.04.
        const Vector3 change = NormalizedOrZero(a - b) * (Length(a - b) - segmentSpacing_);
        if (i > 0) a += change * -0.5f;
        b += change * (i > 0 ? 0.5f : 1.0f);
    }
}
