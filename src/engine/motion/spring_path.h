// A chain between two nodes that sags and swings like a rope.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

#include <vector>

class SegmentPathBase : public Component {
public:
    Event<> OnPathBuilt;
    virtual std::vector<Vector3> GetPoints() = 0;  // in world coordinates
};

// Runs from its own node to the other anchor. Built when its points are first requested.
class SpringSegmentPath : public SegmentPathBase {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    std::vector<Vector3> GetPoints() override;
    void BuildPath();
    void AddForce(Vector2 center, float amount);  // pushes away from the centre, less with distance

    Ref<Node> otherAnchor;
    bool physicsActive = true;

private:
    struct Particle {
        Vector2 pos, vel;
    };

    void UpdateParticles();
    void MoveParticle(Particle& particle, float seconds) const;
    void SatisfyConstraint(Particle& p1, Particle& p2) const;

    int numSegments_ = 10;
    Vector2 gravity_;
    float springCoefficient_ = 10, dampening_ = 0.1f, maxParticleVelocity_ = 5000;
    std::vector<Particle> particles_;
    float segmentLength_ = 0;  // at rest
};
