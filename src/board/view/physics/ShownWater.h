// The drops of a board as they are drawn: interpolated between the last two ticks, and kept still
// if they would only tremble.
#pragma once
#include "engine/physics/world.h"

#include <vector>

class WaterSimulation;

struct ShownDrop {
    int number;  // as in the rules
    Vector2 position;
    float size;  // diameter

    Vector2 before, now;
    float shrinkSpeed = 0;  // loss of size per second, once the rules have removed it
    float lift = 0,         // how much higher it is drawn, to make a pool level
        stillness = 0;      // rises while it hardly moves
};

class ShownWater {
public:
    void Tick(const WaterSimulation& simulation);
    void Frame(float betweenTicks);
    void StartShrinking(int number);               // the drop stays in place and shrinks
    void LevelPools(const physics::World& world);  // call after each tick to make pools level
    const std::vector<ShownDrop>& Drops() const { return drops_; }

private:
    std::vector<ShownDrop> drops_, nextDrops_;  // sorted by number
};
