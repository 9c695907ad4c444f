// Taps, which let water onto the board, and drains, which collect it.
#pragma once
#include "board/model/Cell.h"
#include "foundation/events/event.h"

class WaterSimulation;
struct PhysicsLevelFeatureData;
struct PhysicsThemeSetup;

// A spot that moves along the top edge of a cell, so that drops don't come out in one line.
class WanderingSpot {
public:
    static constexpr float step = 0.2f;  // a round takes 2 pi
    Vector2 Next(Vector2 cell);

private:
    float offsetCounter_ = 0;
};

// A tap. It lets out the amount that the level sets, drop by drop.
class WaterSpawnPoint {
public:
    WaterSpawnPoint(const Cell& cell, const PhysicsLevelFeatureData& settings,
                    const PhysicsThemeSetup& themeSetup);

    void Update(WaterSimulation& simulation);
    Coord Pos() const { return cell_.coord; }
    bool IsFinished() const;
    bool IsRunning() const;  // true if water has just come out or is about to

    Event<> OnSpawnWater;  // raised once in each tick in which water comes out

private:
    bool TrySpawn(WaterSimulation& simulation);

    const Cell& cell_;
    const PhysicsLevelFeatureData& settings_;
    const PhysicsThemeSetup& themeSetup_;
    WanderingSpot spot_;
    float spawnTimer_ = 0;
    int spawnedCount_ = 0;
    bool enabled_ = false;
    float warmUp_ = 0.5f;       // seconds
    float secondsBlocked_ = 0;  // since the last drop
};

// A drain. It collects the water on the floor of its cell.
class WaterCollectionPoint {
public:
    explicit WaterCollectionPoint(Coord pos) : pos_(pos) {}

    void PhysicsUpdate(WaterSimulation& simulation);
    Coord Pos() const { return pos_; }

    Event<> OnCollectWater;  // raised once in each tick in which it collects water

private:
    const Coord pos_;
};
