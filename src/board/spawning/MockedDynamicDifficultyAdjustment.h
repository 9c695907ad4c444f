// Leaves a level as hard as its author made it.
#pragma once
#include "IDynamicDifficultyAdjustment.h"
#include "board/level/SpawningConfiguration.h"

struct MockedDynamicDifficultyAdjustment final : IDynamicDifficultyAdjustment {
    // The spawner's own weight goes through untouched, so the odds between spawners stay as the
    // level sets them.
    float AdjustedSpawnWeight(const Spawner& spawner) const override { return spawner.weight; }
    // Zero is the lowest chance, so this adjustment never lets a piece into a formation by itself.
    float NormalizedChanceForAllowingSpawnedPieceInFormation() const override { return 0; }
};

struct MockedDynamicDifficultyAdjustmentFactory final : IDynamicDifficultyAdjustmentFactory {
    std::unique_ptr<IDynamicDifficultyAdjustment> Create(const SpawningConfiguration&, IGameBoard&,
                                                         const LevelBasicData&) override {
        return std::make_unique<MockedDynamicDifficultyAdjustment>();
    }
};
