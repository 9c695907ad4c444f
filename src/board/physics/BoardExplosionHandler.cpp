#include "BoardExplosionHandler.h"

#include "PhysicsSettings.h"
#include "PhysicsSystem.h"
#include "board/attacks/IAttackSystem.h"

BoardExplosionHandler::BoardExplosionHandler(PhysicsSystem& physicsSystem)
    : physicsSystem_(physicsSystem),
      cellAttacked_(physicsSystem.GameBoard().Attacking().CellAttacked.Connect(
          [this](const CellAttackInfo& info) { AttackSystemOnCellAttacked(info); })) {}

void BoardExplosionHandler::AttackSystemOnCellAttacked(const CellAttackInfo& info) {
    const PhysicsThemeSetup& setup = physicsSystem_.PhysicsThemeSetup();
    if (info.hitType == HitType::Neighbor)
        DoExplosion(info.at, 1.5f, setup.neighborHitExplosionMaxForce);
    else if (info.hitType == HitType::Power)
        DoExplosion(info.at, 1.75f, setup.powerExplosionMaxForce);
}

void BoardExplosionHandler::DoExplosion(Vector2 pos, float radius, float power) {
    if (power <= 0) return;
    for (WaterParticle* const drop : physicsSystem_.WaterSimulation()->FindInCircle(pos, radius)) {
        const Vector2 way = drop->Position() - pos;
        const float distance = Length(way);
        if (distance > 1e-5f && distance < radius)
            drop->Body().AddForce(way / distance * ((1 - distance / radius) * power));
    }
    physicsSystem_.WaterSimulation()->ResetChangeTimer();
}
