/*
 * Builds a chain of bodies joined by hinges in a physics world of its own. BuildLinks makes a body
 * that physics doesn't move, and AddLink hangs each new link on the bottom anchor of the one
 * before it, with the hanger last. OnFixedStep stores the poses, so that DrawnPosition and
 * DrawnAngle can interpolate from them, and OnUpdate pulls links with a clamp back into their
 * circle.
 */
#include "Chain.h"

#include "foundation/time/clock.h"

#include <algorithm>
#include <numbers>
#include <utility>

constexpr float degreesPerRadian = 180 / std::numbers::pi_v<float>;

// ---------------------------------------------------------------- one link
ChainLink::ChainLink(physics::World& world, const ChainLinkShape& shape, float scale)
    : world_(world),
      topAnchor_(shape.topAnchor * scale),
      bottomAnchor_(shape.bottomAnchor * scale),
      scale_(scale),
      body_(world.Add({.damping = 0.5f, .angularDamping = 1})) {
    const Vector2 way = topAnchor_ - bottomAnchor_;
    // The circle reaches from anchor to anchor: anchors at y 0.25 and -0.25 with a scale of 2 give
    // a radius of 0.5. The lower limit gives a link whose anchors coincide a size too.
    body_.AddCircle({}, std::max(Length(way) / 2, 0.01f), {.isSensor = true, .collidesWith = 0});
    body_.SetMass(shape.mass);
}

void ChainLink::AttachTop(Vector2 toLinkPos, physics::Body toLink) {
    constexpr float limit = 20 / degreesPerRadian;
    // Subtracting the anchor as it is counts on a link that isn't rotated yet.
    body_.MoveTo(toLinkPos - topAnchor_);
    topJoint_ =
        world_.AddHinge(toLink, body_, {.at = toLinkPos, .lowest = -limit, .highest = limit});
    // Without this, the first frames would be interpolated from the pose at the origin.
    StorePose();
}

void ChainLink::EnableClamp(Vector2 centre, float radius) { clamp_ = {centre, radius}; }

// Also removes its outward speed, otherwise the swinging of the chain would build up.
void ChainLink::EnforceClamp() {
    if (!clamp_) return;
    const Vector2 away = Position() - clamp_->origin;
    const float distance = Length(away);
    if (distance <= clamp_->radius) return;
    // With a radius of 1, a link 1.5 to the right that moves at (3, 2) is put back at 1 and keeps
    // (0, 2). Inward speed stays, as max turns a negative product into 0.
    const Vector2 outwards = away / distance, velocity = body_.Velocity();
    body_.MoveTo(clamp_->origin + outwards * clamp_->radius);
    body_.SetVelocity(velocity - outwards * std::max(Dot(velocity, outwards), 0.0f));
}

void ChainLink::Break(Vector2 force) {
    // The exchange empties topJoint_, so a second call doesn't remove the joint again. The clamp
    // has to go too, or it would stop the fall.
    if (topJoint_) world_.Remove(std::exchange(topJoint_, {}));
    clamp_.reset();
    body_.SetMoves(physics::Moves::ByForces);
    body_.ScaleGravity(2);
    body_.AddForce(force);
}

Vector2 ChainLink::DrawnPosition() const {
    return LerpNoClamp(previousPose_.position, Position(), frameClock.stepFraction);
}

float ChainLink::DrawnAngle() const {
    return LerpNoClamp(previousPose_.angle, body_.Angle(), frameClock.stepFraction) *
           degreesPerRadian;
}

// ---------------------------------------------------------------- the chain
void Chain::Members(MemberList& m) {
    m("links", linkShapes_);
    m("hanger", hangerShape_);
    m("linkScale", linkScale_);
    m("hangerScale", hangerScale_);
    m("debugImpulse", debugImpulse_);
    m("debugImpulsePower", debugImpulsePower_);
}

void Chain::BuildLinks(int numLinks) {
    // The links hold a reference to the world, so they go before it is replaced.
    links_.clear();
    world_.emplace();
    top_ = world_->Add({.moves = physics::Moves::ByOrder});
    // Without link shapes the loop ends at once, before the remainder by 0, and the hanger hangs
    // directly on the top body.
    for (int i = 0; i < numLinks && !linkShapes_.empty(); ++i)
        AddLink(linkShapes_[std::size_t(i) % linkShapes_.size()], linkScale_);
    hanger_ = hangerShape_ ? &AddLink(*hangerShape_, hangerScale_) : nullptr;
}

ChainLink& Chain::AddLink(const ChainLinkShape& shape, float scale) {
    auto link = std::make_unique<ChainLink>(*world_, shape, scale);
    if (links_.empty())
        link->AttachTop({}, top_);
    else
        link->AttachTop(links_.back()->BottomAnchor(), links_.back()->Body());
    // The links are held by pointer, so this reference and hanger_ stay valid when the vector
    // grows.
    return *links_.emplace_back(std::move(link));
}

void Chain::OnFixedStep() {
    for (const auto& link : links_) link->StorePose();
}

void Chain::OnUpdate() {
    for (const auto& link : links_) link->EnforceClamp();
    if (std::exchange(debugImpulse_, false) && hanger_)
        hanger_->Body().AddForce(debugImpulsePower_);
}
