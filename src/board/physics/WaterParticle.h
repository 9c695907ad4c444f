// One drop, bead or flake: a disc that the board's physics moves.
#pragma once
#include "board/model/Coord.h"
#include "engine/physics/world.h"

struct PhysicsThemeSetup;

class WaterParticle final : public physics::Owner, public Recycled {
public:
    WaterParticle(physics::World& world, Vector2 place, float size, const PhysicsThemeSetup& setup,
                  int number);
    WaterParticle(const WaterParticle&) = delete;
    ~WaterParticle() override { world_.Remove(body_); }

    // Only for shapes on the layer of the drops.
    static WaterParticle& FromShape(const physics::Shape& shape) {
        return static_cast<WaterParticle&>(*shape.GetOwner());
    }

    const int number;   // in the order of creation
    const float size;   // diameter
    Coord currentCell;  // where it was last seen, or where it glides to

    physics::Body Body() const { return body_; }
    Vector2 Position() const { return body_.Position(); }
    void ClampVelocity(float maxVel);

    // Makes room: the drop glides to the middle of a cell, through everything in between.
    void Displace(Coord targetCell);
    void UpdateDisplacement();  // one tick of gliding
    bool IsBeingDisplaced() const { return isGliding_; }

private:
    physics::World& world_;
    physics::Body body_;
    bool isGliding_ = false, hasStarted_ = false;
    Vector2 startPosition_;
    float glideSeconds_ = 0;
};
