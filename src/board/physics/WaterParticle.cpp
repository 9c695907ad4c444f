/*
 * Wraps one disc in the physics world and switches it between two ways of moving. Normally forces
 * move it, and ClampVelocity can cap its speed. Displace only notes a target cell. After that,
 * UpdateDisplacement has to run once per tick: it carries the disc there in a straight line and
 * then hands it back to the forces.
 */
#include "WaterParticle.h"

#include "PhysicsLayers.h"
#include "PhysicsSettings.h"
#include "board/model/Directions.h"
#include "board/systems/BoardTime.h"

#include <algorithm>

// Discs without friction never turn.
static physics::Body MakeDisc(physics::World& world, Vector2 place, float size,
                              const PhysicsThemeSetup& setup, physics::Owner& owner) {
    physics::Body body = world.Add({.position = place,
                                    .gravityScale = setup.particleGravityScale,
                                    .canRotate = false,
                                    .owner = &owner});
    body.AddCircle({}, size / 2,
                   {.friction = 0, .bounciness = 0.1f, .layers = PhysicsLayers::drops});
    body.SetMass(size * setup.particleBaseMass);
    return body;
}

WaterParticle::WaterParticle(physics::World& world, Vector2 place, float size,
                             const PhysicsThemeSetup& setup, int number)
    : number(number),
      size(size),
      currentCell(NearestCell(place)),
      world_(world),
      body_(MakeDisc(world, place, size, setup, *this)) {}

void WaterParticle::ClampVelocity(float maxVel) {
    const Vector2 velocity = body_.Velocity();
    const float speed = Length(velocity);
    if (speed <= maxVel) return;
    // With a limit of 2, a velocity of (3, 4) has speed 5 and is scaled by 0.4 to (1.2, 1.6). The
    // check keeps a speed near zero out of the division.
    body_.SetVelocity(speed > 1e-5f ? velocity * (maxVel / speed) : Vector2());
}

void WaterParticle::Displace(Coord targetCell) {
    currentCell = targetCell;
    isGliding_ = true;
    // A second call during a glide therefore starts a new one from wherever the drop is by then.
    hasStarted_ = false;
}

void WaterParticle::UpdateDisplacement() {
    constexpr float secondsPerCell = 0.1f;
    if (!std::exchange(hasStarted_, true)) {
        body_.SetVelocity({});
        body_.SetMoves(physics::Moves::ByOrder);
        startPosition_ = Position();
        glideSeconds_ = 0;
        return;
    }
    const Vector2 way = Vector2(currentCell) - startPosition_;
    const float length = secondsPerCell * Length(way);
    glideSeconds_ += BoardTime::DeltaTime();
    // If the drop is already in the middle, length is 0 and this is false, so nothing is divided
    // by zero.
    if (glideSeconds_ < length)
        return body_.MoveTo(startPosition_ + way * (glideSeconds_ / length));
    body_.MoveTo(currentCell);
    body_.SetMoves(physics::Moves::ByForces);
    isGliding_ = false;
}
