// Where water comes onto the board, and where it leaves it.
#pragma once
#include "board/model/Cell.h"
#include "foundation/events/event.h"

class WaterSimulation;
struct PhysicsLevelFeatureData;
struct PhysicsThemeSetup;

// A spot that wanders about the top edge of a cell, so that drops don't come out in one line.
class WanderingSpot {
public:
    Vector2 Next(Vector2 cell);

private:
    float offsetCounter_ = 0;
};

// A tap: it lets out what the level gives it, one drop after another.
class WaterSpawnPoint {
public:
    WaterSpawnPoint(const Cell& cell, const PhysicsLevelFeatureData& settings,
                    const PhysicsThemeSetup& themeSetup);

    void Update(WaterSimulation& simulation);
    Coord Pos() const { return cell_.coord; }
    bool IsFinished() const;
    bool IsRunning() const;  // it has let something out just now, or is about to begin

    Event<> OnSpawnWater;  // once for each tick in which something comes out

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

// A drain: it swallows what lies on the floor of its cell.
class WaterCollectionPoint {
public:
    explicit WaterCollectionPoint(Coord pos) : pos_(pos) {}

    void PhysicsUpdate(WaterSimulation& simulation);
    Coord Pos() const { return pos_; }

    Event<> OnCollectWater;  // once for each tick in which it swallows something

private:
    const Coord pos_;
};
