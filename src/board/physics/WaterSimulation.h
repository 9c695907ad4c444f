// All the water of a board: its drops, where they enter and leave, and how many there are.
#pragma once
#include "WaterCells.h"
#include "WaterParticle.h"
#include "WaterPipes.h"

struct IGoalData;
struct IRandom;
struct LevelRegion;

class WaterSimulation {
public:
    explicit WaterSimulation(PhysicsSystem& physicsSystem);
    ~WaterSimulation();

    void Build();  // creates the drops, taps, drains and pipes for the board's pieces
    void Update();

    // ---------------------------------------------------------------- amounts
    int CurrentWaterCount() const { return int(waterParticles_.size()); }
    int CollectedWater() const { return collectedWater_; }
    // All the water that can be collected in the whole level.
    int MaxPossibleWaterCount() const;
    // Counts water that is only added later in the game, such as that of a puzzle.
    void AddExpectedWater(int count) { expectedWater_ += count; }
    bool HasHadWater() const { return nextNumber_ > 0; }

    const WaterCells& Grid() const { return grid_; }
    WaterCells& Grid() { return grid_; }
    const std::vector<std::unique_ptr<WaterParticle>>& Drops() const { return waterParticles_; }

    // ---------------------------------------------------------------- adding water
    bool RaycastForWater(Vector2 position) const;  // whether something is already there
    bool TrySpawnWater(Vector2 position);  // fails if there is no room or there are too many drops
    WaterParticle& ForceSpawnWater(Vector2 position);
    // Adds all the water at once, however full the board is. It starts to move in the next few
    // ticks.
    void SpawnStartingWater(Vector2 pos, int count, float radius);
    bool HasStartedAllDrops() const { return delayedSimulatedBodies_.empty(); }

    // ---------------------------------------------------------------- removing water
    void RemoveWater(WaterParticle& particle);
    void CollectWater(WaterParticle& particle);
    void DeSpawnWater(WaterParticle& particle);
    void RemoveWaterFromRegion(const LevelRegion& region);

    // FindInBox returns at most 100 drops. That limits how many can be collected in one tick.
    RecycledList<WaterParticle*> FindInBox(Vector2 centre, Vector2 size);
    RecycledList<WaterParticle*> FindInCircle(Vector2 centre, float radius);

    const WaterPipes& Pipes() const { return pipes_; }
    WaterPipes& Pipes() { return pipes_; }
    WaterCollectionPoint* TryFindCollectionPoint(Coord at);
    WaterSpawnPoint* TryFindSpawnPoint(Coord at);

    // True while flowing water may still change the game. After a few seconds, water that only
    // trembles or flows in circles no longer counts.
    bool IsBusy() const;
    // Call this if water was pushed or a way was opened.
    void ResetChangeTimer() { secondsSinceChange_ = 0; }

    std::string Digest() const;  // a hash of the drops, the amounts and the resistances

    Event<WaterParticle&> OnWaterParticleCompleteRemoval;  // removed by a clean-up
    Event<WaterParticle&> OnWaterParticleCollected;

private:
    void StartDelayedBodies();
    void CleanUp();
    void RefreshOccupiedCells();
    void FindCellOf(WaterParticle& particle);
    void FreeStuckParticle(WaterParticle& particle);
    void StopTrembling();
    void TryDisplaceParticle(WaterParticle& particle);
    void PhysicsCellsOnCellBecomeOccupied(Coord cell);

    PhysicsSystem& physicsSystem_;
    const PhysicsThemeSetup& setup_;
    const std::unique_ptr<IRandom> random_;
    const IGoalData* const waterGoal_;  // null if there is no such goal
    bool goalComplete_ = false;

    std::vector<std::unique_ptr<WaterParticle>> waterParticles_;  // in the order of creation
    RecycledList<WaterParticle*> delayedSimulatedBodies_;
    int nextNumber_ = 0;  // of the next drop
    int startingWaterCount_ = 0, expectedWater_ = 0, collectedWater_ = 0, despawnedWaterCount_ = 0;

    WaterCells grid_;
    std::vector<std::unique_ptr<WaterSpawnPoint>> spawnPoints_;
    std::vector<std::unique_ptr<WaterCollectionPoint>> collectionPoints_;
    WaterPipes pipes_;
    WaterPortals waterPortals_;

    bool isMoving_ = false;
    float maxSpeed_ = 0;
    int calmTicks_ = 0;
    float secondsSinceChange_ = 0;
    int lastAmount_ = 0;
    Connection becameOccupied_, wallsChanged_;
};
