// A rope of a few points that hangs from a node. The points fall, and keep their distances. They
// move in fixed steps, in the coordinates of another node or of the world.
#pragma once
#include "engine/node/node.h"

Vector3 NormalizedOrZero(Vector3 v);  // zero if v is almost zero

struct RopeSegment {
    RopeSegment(Vector3 pos, Ref<Node> space) : posNow(pos), posOld(pos), simulationSpace(space) {}
    Vector3 PosWorld() const;

    Vector3 posNow, posOld;
    Ref<Node> simulationSpace;
};

class RopeSimulation {
public:
    RopeSimulation(Node& startConstraint, float ropeLength, int numSegments,
                   float maxDistBeforeIgnoreVelocity, Node* simulationSpaceRoot);

    Vector3 Gravity;         // speed gained in each step, so ropes fall faster if steps are shorter
    float XZResetForce = 0;  // pulls the points back to the anchor

    void Simulate();
    void ApplyConstraint() { ConstrainDistances(StartConstraintPos()); }
    void Hang() { Hang(StartConstraintPos()); }  // straight down, as if at rest
    // If the anchor has jumped to another place, the rope hangs down from there as if at rest.
    void HangIfJumped() { HangIfJumpedTo(StartConstraintPos()); }

    int Segments() const { return int(ropeSegments_.size()); }
    const RopeSegment& GetSegment(int index) const { return ropeSegments_[std::size_t(index)]; }
    Vector3 StartPos() const { return ropeSegments_.front().posNow; }
    Vector3 Middle() const { return ropeSegments_[ropeSegments_.size() / 2].posNow; }
    Vector3 EndPos() const { return ropeSegments_.back().posNow; }

    Vector3 ToSimulationSpace(Vector3 pos) const;
    Vector3 ToWorldSpace(Vector3 pos) const;
    Vector3 StartConstraintPos() const;

private:
    // These take the anchor's position, because computing it is slow.
    void HangIfJumpedTo(Vector3 anchor);
    void Hang(Vector3 anchor);
    void ConstrainDistances(Vector3 anchor);
    Vector3 PullTowardsAnchor(Vector3 pos, Vector3 anchor) const;

    const float segmentSpacing_, maxDistBeforeIgnoreVelocity_;
    const Ref<Node> startConstraint_, simulationSpaceRoot_;
    std::vector<RopeSegment> ropeSegments_;  // the first one is the anchor
};
