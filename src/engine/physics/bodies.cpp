#include "bodies.h"

#include "box2d_parts.h"

#include <cmath>
#include <stdexcept>

namespace physics {
namespace {
Owner* OwnerOf(b2Body* body) { return reinterpret_cast<Owner*>(body->GetUserData().pointer); }

Shape Add(b2Body& body, const b2Shape& shape, const ShapeOptions& options) {
    b2FixtureDef definition;
    definition.shape = &shape;
    definition.density = options.density;
    definition.friction = options.friction;
    definition.restitution = options.bounciness;
    definition.isSensor = options.isSensor;
    definition.filter.categoryBits = options.layers;
    definition.filter.maskBits = options.collidesWith;
    definition.userData.pointer = options.reportsTouches;
    return Shape(body.CreateFixture(&definition));
}
}  // namespace

float AngleOf(Vector2 way) { return float(std::atan2(double(way.y), double(way.x))); }

// ---------------------------------------------------------------- shapes
Body Shape::GetBody() const { return Body(fixture_->GetBody()); }
Owner* Shape::GetOwner() const { return OwnerOf(fixture_->GetBody()); }
bool Shape::Contains(Vector2 point) const { return fixture_->TestPoint(ToBox2d(point)); }
bool Shape::IsSensor() const { return fixture_->IsSensor(); }

Shape Body::AddCircle(Vector2 centre, float radius, const ShapeOptions& options) {
    b2CircleShape circle;
    circle.m_p = ToBox2d(centre);
    circle.m_radius = radius;
    return Add(*body_, circle, options);
}

Shape Body::AddBox(Vector2 centre, Vector2 size, float angle, const ShapeOptions& options) {
    b2PolygonShape box;
    box.SetAsBox(size.x / 2, size.y / 2, ToBox2d(centre), angle);
    return Add(*body_, box, options);
}

Shape Body::AddPolygon(std::span<const Vector2> corners, const ShapeOptions& options) {
    if (corners.size() < 3 || corners.size() > b2_maxPolygonVertices)
        throw std::invalid_argument("A physics polygon must have 3 to 8 corners");
    b2Vec2 points[b2_maxPolygonVertices];
    for (size_t i = 0; i < corners.size(); ++i) points[i] = ToBox2d(corners[i]);
    b2PolygonShape polygon;
    polygon.Set(points, int(corners.size()));
    return Add(*body_, polygon, options);
}

void Body::Remove(Shape shape) { body_->DestroyFixture(shape.fixture_); }

// Scales the density of the shapes, because Box2D computes the mass from it again whenever the body
// changes.
void Body::SetMass(float mass) {
    const float factor = mass / body_->GetMass();
    for (b2Fixture* fixture = body_->GetFixtureList(); fixture; fixture = fixture->GetNext())
        fixture->SetDensity(fixture->GetDensity() * factor);
    body_->ResetMassData();
}

// ---------------------------------------------------------------- the state of a body
Vector2 Body::Position() const { return FromBox2d(body_->GetPosition()); }
float Body::Angle() const { return body_->GetAngle(); }
Vector2 Body::Velocity() const { return FromBox2d(body_->GetLinearVelocity()); }
float Body::Mass() const { return body_->GetMass(); }
bool Body::IsEnabled() const { return body_->IsEnabled(); }
bool Body::IsAwake() const { return body_->IsAwake(); }

Vector2 Body::ToWorld(Vector2 point) const {
    return FromBox2d(body_->GetWorldPoint(ToBox2d(point)));
}

// ---------------------------------------------------------------- changing a body
void Body::MoveTo(Vector2 place) { MoveTo(place, Angle()); }

void Body::MoveTo(Vector2 place, float angle) {
    body_->SetTransform(ToBox2d(place), angle);
    body_->SetAwake(true);
}

void Body::MoveInOneStep(Vector2 place, float angle, float seconds) {
    SetVelocity((place - Position()) / seconds);
    SetAngularVelocity((angle - Angle()) / seconds);
}

void Body::SetVelocity(Vector2 velocity) { body_->SetLinearVelocity(ToBox2d(velocity)); }
void Body::SetAngularVelocity(float velocity) { body_->SetAngularVelocity(velocity); }
void Body::AddForce(Vector2 force) { body_->ApplyForceToCenter(ToBox2d(force), true); }
void Body::Sleep() { body_->SetAwake(false); }
void Body::SetMoves(Moves moves) { body_->SetType(ToBox2d(moves)); }
void Body::ScaleGravity(float factor) { body_->SetGravityScale(body_->GetGravityScale() * factor); }
void Body::SetEnabled(bool enabled) { body_->SetEnabled(enabled); }
}  // namespace physics
