#include "spring_path.h"

#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>

void SpringSegmentPath::Members(MemberList& m) {
    m("numSegments", numSegments_);
    m("otherAnchor", otherAnchor);
    m("gravity", gravity_);
    m("springCoefficient", springCoefficient_);
    m("dampening", dampening_);
    m("maxParticleVelocity", maxParticleVelocity_);
    m("physicsActive", physicsActive);
}

void SpringSegmentPath::BuildPath() {
    particles_.clear();
    if (otherAnchor && numSegments_ > 0) {
        const Vector2 from(Owner().WorldPosition());
        const Vector2 step = (Vector2(otherAnchor->WorldPosition()) - from) / float(numSegments_);
        segmentLength_ = Length(step);
        for (int i = 0; i <= numSegments_; ++i) particles_.push_back({from + step * float(i), {}});
    }
    OnPathBuilt.Raise();
}

std::vector<Vector3> SpringSegmentPath::GetPoints() {
    if (particles_.empty()) BuildPath();
    std::vector<Vector3> points;
    for (const Particle& particle : particles_) points.emplace_back(particle.pos);
    return points;
}

void SpringSegmentPath::AddForce(Vector2 center, float amount) {
    if (particles_.size() < 2) return;
    for (Particle& particle : particles_) {
        const Vector2 away = particle.pos - center;
        const float distance = Length(away);
        if (distance >= 1) particle.vel += away * (amount / (distance * distance));
    }
}

// ---------------------------------------------------------------- each frame
void SpringSegmentPath::OnUpdate() {
    if (!otherAnchor || int(particles_.size()) != numSegments_ + 1)
        particles_.clear();
    else if (physicsActive)
        UpdateParticles();
}

void SpringSegmentPath::UpdateParticles() {
    constexpr float longestStep = 0.016f;  // seconds
    if (particles_.size() < 2) return;
    const float seconds = std::clamp(frameClock.step, 0.f, longestStep);
    if (particles_.size() > 2)
        for (std::size_t i = 0; i + 1 < particles_.size(); ++i) {
            MoveParticle(particles_[i], seconds);
            SatisfyConstraint(particles_[i], particles_[i + 1]);
        }
    particles_.front() = {Vector2(Owner().WorldPosition()), {}};
    particles_.back() = {Vector2(otherAnchor->WorldPosition()), {}};
}

void SpringSegmentPath::MoveParticle(Particle& particle, float seconds) const {
    particle.vel += gravity_ * (seconds / float(particles_.size() - 2));
    if (const float speed = Length(particle.vel); speed > maxParticleVelocity_)
        particle.vel = particle.vel * (maxParticleVelocity_ / speed);
    particle.vel = particle.vel * (1 - dampening_);
    particle.pos += particle.vel * seconds;
}

// Neighbours at the same place have no direction in which to push each other.
void SpringSegmentPath::SatisfyConstraint(Particle& p1, Particle& p2) const {
    const Vector2 way = p2.pos - p1.pos;
    const float distance = Length(way);
    if (distance == 0) return;
    const Vector2 impulse = way * (springCoefficient_ * (1 - segmentLength_ / distance));
    p1.vel += impulse;
    p2.vel -= impulse;
}
