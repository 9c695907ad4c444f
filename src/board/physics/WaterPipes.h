// Pipes and portals for water. Pipes store it until there is room below them. Portals store
// nothing: drops wait there until a destination is free.
#pragma once
#include "WaterSources.h"

#include <memory>

class IGameBoard;
class PhysicsSystem;
class PortalSystem;
class WaterParticle;

class PhysicsWaterPipe {
public:
    // exitCell is the cell below the pipe, even if it's closed. If there is no cell, it's null, and
    // the pipe collects the water.
    PhysicsWaterPipe(Coord pos, const Cell* exitCell) : pos_(pos), exitCell_(exitCell) {}

    void PhysicsUpdate(PhysicsSystem& physicsSystem, Event<WaterParticle&>& onWaterCollected);
    Coord Pos() const { return pos_; }
    int StoredWater() const { return storedWater_; }
    const Cell* ExitCell() const { return exitCell_; }
    bool HasPendingWater() const { return storedWater_ > 0; }
    bool ExitIsRegionBlocked() const { return exitCell_ && exitCell_->IsDisabled(); }

private:
    void CollectEnteringWater(WaterSimulation& simulation, Event<WaterParticle&>& onWaterCollected);
    void SpawnExitWater(WaterSimulation& simulation, float rate);

    const Coord pos_;
    const Cell* const exitCell_;
    int storedWater_ = 0;
    float spawnTimer_ = 0;
    WanderingSpot spot_;
};

class WaterPipes {
public:
    explicit WaterPipes(PhysicsSystem& physicsSystem) : physicsSystem_(physicsSystem) {}

    void BuildPipes();  // only those in cells that are open at the start
    void PhysicsUpdate();

    const std::vector<PhysicsWaterPipe>& All() const { return pipes_; }
    int GetStoredWater(Coord pipeLocation) const;  // 0 if there is no pipe
    bool ShouldOccupyCell(Coord cell) const;       // water will flow out of a pipe there

    // Both are updated in each tick. Water that waits for the next region counts for the current
    // one.
    int RegionBlockedStoredWater() const { return regionBlockedStoredWater_; }
    int StoredWaterToExitInActiveRegion() const { return storedWaterToExitInActiveRegion_; }

    Event<WaterParticle&> OnWaterCollected;  // raised for all water that pipes take in

private:
    PhysicsSystem& physicsSystem_;
    std::vector<PhysicsWaterPipe> pipes_;
    int regionBlockedStoredWater_ = 0, storedWaterToExitInActiveRegion_ = 0;
};

class WaterPortals {
public:
    explicit WaterPortals(PhysicsSystem& physicsSystem);  // finds those that are open at the start
    void PhysicsUpdate();

private:
    struct PortalSource {
        int id;
        Coord position;
    };

    void Send(WaterParticle& drop, int portalId);

    PhysicsSystem& physicsSystem_;
    PortalSystem* const portalSystem_;
    std::vector<PortalSource> portals_;
};
