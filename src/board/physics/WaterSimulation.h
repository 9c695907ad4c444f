// All the water of a board: its drops, where they come from and go to, and how much of it there is.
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

    void Build();  // makes all that the pieces of the board stand for
    void Update();

    // ---------------------------------------------------------------- how much there is
    int CurrentWaterCount() const { return int(waterParticles_.size()); }
    int CollectedWater() const { return collectedWater_; }
    // All that can ever be collected.
    int MaxPossibleWaterCount() const;
    // More will come in the middle of the game. It counts from now on.
    void Expect(int count) { expectedWater_ += count; }
    bool HasHadWater() const { return number_ > 0; }

    const WaterCells& Grid() const { return grid_; }
    WaterCells& Grid() { return grid_; }
    const std::vector<std::unique_ptr<WaterParticle>>& Drops() const { return waterParticles_; }

    // ---------------------------------------------------------------- coming
    bool RaycastForWater(Vector2 position) const;  // something is there already
    bool TrySpawnWater(Vector2 position);          // not onto others, and only so many
    WaterParticle& ForceSpawnWater(Vector2 position);
    // At once, however full it is. It begins to move in the next few ticks.
    void SpawnStartingWater(Vector2 pos, int count, float radius);
    bool HasAllBegunToMove() const { return delayedSimulatedBodies_.empty(); }

    // ---------------------------------------------------------------- going
    void RemoveWater(WaterParticle& particle);
    void CollectWater(WaterParticle& particle);
    void DeSpawnWater(WaterParticle& particle);
    void RemoveWaterFromRegion(const LevelRegion& region);

    // As many as can be swallowed in a tick.
    RecycledList<WaterParticle*> FindInBox(Vector2 centre, Vector2 size);
    RecycledList<WaterParticle*> FindInCircle(Vector2 centre, float radius);

    const WaterPipes& Pipes() const { return pipes_; }
    WaterPipes& Pipes() { return pipes_; }
    WaterCollectionPoint* TryFindCollectionPoint(Coord at);
    WaterSpawnPoint* TryFindSpawnPoint(Coord at);

    // Something still flows that may change the game. What only trembles, or goes round and round,
    // comes to its end.
    bool IsAtWork() const;
    void Stir() { secondsSinceChange_ = 0; }  // somebody has pushed it, or opened a way

    std::string Digest() const;  // of all that decides how it goes on

    Event<WaterParticle&> OnWaterParticleCompleteRemoval;  // by a clean-up
    Event<WaterParticle&> OnWaterParticleCollected;

private:
    void StartDelayedBodies();
    void CleanUp();
    void RefreshOccupiedCells();
    void FindCellOf(WaterParticle& particle);
    void BringBack(WaterParticle& particle);
    void ComeToRest();
    void TryDisplaceParticle(WaterParticle& particle);
    void PhysicsCellsOnCellBecomeOccupied(Coord cell);

    PhysicsSystem& physicsSystem_;
    const PhysicsThemeSetup& setup_;
    const std::unique_ptr<IRandom> random_;
    const IGoalData* const waterGoal_;  // none where nobody asks for water
    bool goalComplete_ = false;

    std::vector<std::unique_ptr<WaterParticle>> waterParticles_;  // in the order of their making
    RecycledList<WaterParticle*> delayedSimulatedBodies_;
    int number_ = 0;  // of the next drop
    int startingWaterCount_ = 0, expectedWater_ = 0, collectedWater_ = 0, despawnedWaterCount_ = 0;

    WaterCells grid_;
    std::vector<std::unique_ptr<WaterSpawnPoint>> spawnPoints_;
    std::vector<std::unique_ptr<WaterCollectionPoint>> collectionPoints_;
    WaterPipes pipes_;
    WaterPortals waterPortals_;

    bool isMoving_ = false;
    float fastest_ = 0;
    int calmTicks_ = 0;
    float secondsSinceChange_ = 0;
    int lastAmount_ = 0;
    Connection becameOccupied_, wallsChanged_;
};
