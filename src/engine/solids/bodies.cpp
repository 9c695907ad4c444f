#include "bodies.h"

#include "bullet_parts.h"

#include <algorithm>
#include <vector>

namespace solids {
// In each direction the farthest point: of the sides, edges and corners of a cube.
Hull Hull::Around(std::span<const Vector3> points) {
    std::vector<Vector3> corners;
    for (int i = 0; i < 27; ++i) {
        const Vector3 way(float(i % 3 - 1), float(i / 3 % 3 - 1), float(i / 9 - 1));
        const auto farthest = std::ranges::max_element(
            points, {}, [way](const Vector3& point) { return Dot(point, way); });
        if (std::ranges::find(corners, *farthest) == corners.end()) corners.push_back(*farthest);
    }
    Hull hull;
    hull.shape_ = std::make_shared<btConvexHullShape>();
    for (const Vector3& corner : corners) hull.shape_->addPoint(ToBullet(corner), false);
    hull.shape_->recalcLocalAabb();
    return hull;
}

int Hull::Corners() const { return shape_ ? shape_->getNumPoints() : 0; }

Vector3 Body::Place() const { return FromBullet(body_->getWorldTransform().getOrigin()); }
Turn Body::GetTurn() const {
    const btQuaternion turn = body_->getWorldTransform().getRotation();
    return {turn.x(), turn.y(), turn.z(), turn.w()};
}
Vector3 Body::Velocity() const { return FromBullet(body_->getLinearVelocity()); }
bool Body::IsAwake() const { return body_->isActive(); }
Owner* Body::GetOwner() const { return static_cast<Owner*>(body_->getUserPointer()); }

void Body::AddForce(Vector3 force) {
    body_->activate();
    body_->applyCentralForce(ToBullet(force));
}

void Body::MoveTo(Vector3 place, const Turn& turn) {
    body_->activate();
    body_->setWorldTransform(ToBullet(place, turn));
    body_->setInterpolationWorldTransform(body_->getWorldTransform());
}

void Body::SetVelocity(Vector3 velocity) {
    body_->activate();
    body_->setLinearVelocity(ToBullet(velocity));
}

void Body::Hold() {
    body_->setCollisionFlags(body_->getCollisionFlags() | btCollisionObject::CF_KINEMATIC_OBJECT);
    body_->setLinearVelocity({0, 0, 0});
    body_->setAngularVelocity({0, 0, 0});
}

void Body::Release() {
    body_->setCollisionFlags(body_->getCollisionFlags() & ~btCollisionObject::CF_KINEMATIC_OBJECT);
    body_->activate();
}
}  // namespace solids
