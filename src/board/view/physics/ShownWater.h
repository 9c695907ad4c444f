// The drops of a board as they are seen: between the last two ticks, and at rest where they only
// tremble.
#pragma once
#include "engine/physics/world.h"

#include <vector>

class WaterSimulation;

struct ShownDrop {
    int number;  // of the rules
    Vector2 place;
    float size;  // across

    Vector2 before, now;
    float shrinking = 0;       // of its size in a second: the rules have taken it away
    float lift = 0, calm = 0;  // it is drawn above its place, the more the calmer it lies
};

class ShownWater {
public:
    void Tick(const WaterSimulation& simulation);
    void Frame(float betweenTicks);
    void LetDryUp(int number);                     // it stays where it is and gets smaller
    void LevelPools(const physics::World& world);  // after each tick, where it is drawn level
    const std::vector<ShownDrop>& Drops() const { return drops_; }

private:
    std::vector<ShownDrop> drops_, next_;  // by their numbers
};
