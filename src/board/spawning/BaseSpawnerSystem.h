// Adds new pieces to a board. Derived classes decide where and when.
#pragma once
#include "ISpawningRules.h"
#include "SpawnPoints.h"
#include "board/systems/ISystem.h"

#include <limits>

struct IDynamicDifficultyAdjustment;
struct IDynamicDifficultyAdjustmentFactory;
struct IGoalsTracker;
struct LevelBasicData;
struct Spawner;
struct SpawningSettings;

class BaseSpawnerSystem : public ISystem,
                          public ITickableSystem,
                          public ILevelDataLoadingSystem,
                          public ISpawnerSystem {
public:
    BaseSpawnerSystem(IGameBoard& gameBoard, IDynamicDifficultyAdjustmentFactory& ddaFactory);

    void LoadLevelData(const LevelData& levelData) override;
    void Start() override;
    void Tick() final;

    const ::SpawningConfiguration& SpawningConfiguration() const override {
        return *spawningConfiguration_;
    }
    bool SpawningDisabled() const override { return spawningDisabled_; }
    void SetSpawningDisabled(bool disabled) override { spawningDisabled_ = disabled; }
    bool IsSpawnPoint(const Cell* cell) const override { return spawnPoints_.IsSpawnPoint(cell); }
    const ISpawnPoints& SpawnPoints() const override { return spawnPoints_; }
    std::vector<Coord> BuildSpawnMaskPoints() const override;

    float AdjustedSpawnWeight(const Spawner& spawner) const;  // only for this level's spawners

protected:
    using SpawningRules = std::vector<std::unique_ptr<ISpawningRules>>;

    virtual const ISpawnPointDetector& SpawnPointDetector() const = 0;
    virtual bool ShouldTryToSpawnAt(const Cell& cell) const = 0;
    virtual void OnPieceSpawned(Piece& piece) = 0;
    virtual Coord QueueDirection() const { return Coord::Up; }  // where queued pieces wait

    IGameBoard& gameBoard_;

private:
    void InitializeSpawningRules(SpawningRules& spawningRules, IGoalsTracker& goalsTracker,
                                 const LevelBasicData& levelData);
    Piece* TrySpawnAt(const Cell& cell);

    IDynamicDifficultyAdjustmentFactory& ddaFactory_;
    const SpawningSettings& spawningSettings_;
    int numToSpawn_ = std::numeric_limits<int>::max();
    ::SpawnPoints spawnPoints_;
    SpawningRules spawningRules_;
    const IDynamicDifficultyAdjustment* dda_ = nullptr;               // belongs to one of the rules
    const ::SpawningConfiguration* spawningConfiguration_ = nullptr;  // set by LoadLevelData
    bool spawningDisabled_ = false;
    Connection enabledCellsChanged_;
};
