#include "bodies.h"

#include "bullet_parts.h"

#include <BulletCollision/CollisionShapes/btShapeHull.h>

namespace solids {
Hull Hull::Around(std::span<const Vector3> points) {
    btConvexHullShape all;
    for (const Vector3& point : points) all.addPoint(ToBullet(point), false);
    all.setMargin(0);  // or it would have round corners
    all.recalcLocalAabb();
    btShapeHull outline(&all);
    outline.buildHull(0);
    Hull hull;
    hull.shape_ = std::make_shared<btConvexHullShape>(
        &outline.getVertexPointer()->x(), outline.numVertices(), int(sizeof(btVector3)));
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
