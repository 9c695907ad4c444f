// What is hit pushes away the drops around it.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/vector.h"

class PhysicsSystem;
struct CellAttackInfo;

class BoardExplosionHandler {
public:
    explicit BoardExplosionHandler(PhysicsSystem& physicsSystem);

    void DoExplosion(Vector2 pos, float radius, float power);  // less and less towards the rim

private:
    void AttackSystemOnCellAttacked(const CellAttackInfo& info);

    PhysicsSystem& physicsSystem_;
    Connection cellAttacked_;
};
