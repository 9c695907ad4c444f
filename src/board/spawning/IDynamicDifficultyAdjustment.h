// Makes a level easier for players who struggle, by what it spawns.
#pragma once
#include "board/model/fwd.h"

#include <memory>

struct LevelBasicData;
struct Spawner;
struct SpawningConfiguration;

struct IDynamicDifficultyAdjustment {
    virtual ~IDynamicDifficultyAdjustment() = default;
    virtual float AdjustedSpawnWeight(const Spawner& spawner) const = 0;

    // From 1 on it is certain.
    virtual float NormalizedChanceForAllowingSpawnedPieceInFormation() const = 0;
};

struct IDynamicDifficultyAdjustmentFactory {
    virtual ~IDynamicDifficultyAdjustmentFactory() = default;
    virtual std::unique_ptr<IDynamicDifficultyAdjustment> Create(
        const SpawningConfiguration& spawningConfiguration, IGameBoard& gameBoard,
        const LevelBasicData& levelData) = 0;
};

// What the level session hands to a board.
struct IDynamicDifficultyAdjustmentFacade {
    virtual ~IDynamicDifficultyAdjustmentFacade() = default;
    virtual IDynamicDifficultyAdjustmentFactory* GetFactory() = 0;  // null: nothing is adjusted
};
