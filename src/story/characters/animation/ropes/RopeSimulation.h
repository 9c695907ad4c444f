// A few points that hang below each other from a node, fall, and keep their distances. They move in
// fixed steps, in the coordinates of another node or in the world's.
#pragma once
#include "engine/node/node.h"

Vector3 UnitOrNone(Vector3 v);  // none of what is hardly any way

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

    Vector3 Gravity;
    float XZResetForce = 0;  // pulls the points back to the anchor

    void Simulate();
    void ApplyConstraint() { KeepDistances(StartConstraintPos()); }
    // Who is placed somewhere else takes the rope along, as if it had always hung there.
    void HangAfterJump() { HangAfterJumpTo(StartConstraintPos()); }

    int Segments() const { return int(ropeSegments_.size()); }
    const RopeSegment& GetSegment(int index) const { return ropeSegments_[std::size_t(index)]; }
    Vector3 StartPos() const { return ropeSegments_.front().posNow; }
    Vector3 Middle() const { return ropeSegments_[ropeSegments_.size() / 2].posNow; }
    Vector3 EndPos() const { return ropeSegments_.back().posNow; }

    Vector3 ToSimulationSpace(Vector3 pos) const;
    Vector3 ToWorldSpace(Vector3 pos) const;
    Vector3 StartConstraintPos() const;

private:
    // Where the anchor is costs more than all the rest, so it is asked once in a step.
    void HangAfterJumpTo(Vector3 anchor);
    void Hang(Vector3 anchor);
    void KeepDistances(Vector3 anchor);
    Vector3 PulledBack(Vector3 pos, Vector3 anchor) const;

    const float segmentSpacing_, maxDistBeforeIgnoreVelocity_;
    const Ref<Node> startConstraint_, simulationSpaceRoot_;
    std::vector<RopeSegment> ropeSegments_;  // the anchor's first
};
