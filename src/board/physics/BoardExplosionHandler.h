// Matches and power hits push away the drops around them.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/vector.h"

class PhysicsSystem;
struct CellAttackInfo;

class BoardExplosionHandler {
public:
    explicit BoardExplosionHandler(PhysicsSystem& physicsSystem);

    void DoExplosion(Vector2 pos, float radius, float power);  // weaker towards the edge

private:
    void AttackSystemOnCellAttacked(const CellAttackInfo& info);

    PhysicsSystem& physicsSystem_;
    Connection cellAttacked_;
};
