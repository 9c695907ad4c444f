// Ways of the water besides falling: pipes keep it until there is room below them, portals send it
// on at once.
#pragma once
#include "WaterSources.h"

#include <memory>

class IGameBoard;
class PhysicsSystem;
class PortalSystem;
class WaterParticle;

class PhysicsWaterPipe {
public:
    // The cell below it, closed or not. None at the edge of the board: what goes in there is
    // collected.
    PhysicsWaterPipe(Coord pos, const Cell* exitCell) : pos_(pos), exitCell_(exitCell) {}

    void PhysicsUpdate(PhysicsSystem& physicsSystem, Event<WaterParticle&>& onWaterCollected);
    Coord Pos() const { return pos_; }
    int StoredWater() const { return storedWater_; }
    const Cell* ExitCell() const { return exitCell_; }
    bool HasPendingWater() const { return storedWater_ > 0; }
    bool ExitIsRegionBlocked() const { return exitCell_ && exitCell_->IsDisabled(); }

private:
    void TakeIn(WaterSimulation& simulation, Event<WaterParticle&>& onWaterCollected);
    void LetOut(WaterSimulation& simulation, float rate);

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
    int GetStoredWater(Coord pipeLocation) const;  // 0 where there is no pipe
    bool ShouldOccupyCell(Coord cell) const;       // something will come out there

    // As of the last tick. What waits for the next region counts for the present one.
    int RegionBlockedStoredWater() const { return regionBlockedStoredWater_; }
    int StoredWaterToExitInActiveRegion() const { return storedWaterToExitInActiveRegion_; }

    Event<WaterParticle&> OnWaterCollected;  // taken in, whatever becomes of it

private:
    PhysicsSystem& physicsSystem_;
    std::vector<PhysicsWaterPipe> pipes_;
    int regionBlockedStoredWater_ = 0, storedWaterToExitInActiveRegion_ = 0;
};

class WaterPortals {
public:
    explicit WaterPortals(PhysicsSystem& physicsSystem);  // those that are open at the start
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
