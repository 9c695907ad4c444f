// A difficulty facade for tests: it adjusts nothing, and remembers what it's told to use.
#pragma once
#include "board/level/LevelBasicData.h"
#include "board/spawning/IDynamicDifficultyAdjustment.h"
#include "board/spawning/SpawnData.h"

struct AuthoredDifficulty : IDynamicDifficultyAdjustmentFacade,
                            IDynamicDifficultyAdjustmentDataRetriver,
                            ILevelAttemptsReaderRegistry {
    int LevelAttempts() const override { return attempts ? attempts->Attempts() : 0; }
    LevelDifficulty Difficulty() const override { return LevelDifficulty::Normal; }
    void CheckIfWeNeedToIgnore(const LevelData&) override {}
    IDynamicDifficultyAdjustmentFactory* GetFactory() override { return nullptr; }
    IDynamicDifficultyAdjustmentDataRetriver& GetDataRetriever() override { return *this; }
    ILevelAttemptsReaderRegistry& GetLevelAttemptsReaderRegistry() override { return *this; }

    void Register(std::shared_ptr<const ILevelAttemptsReader> reader) override {
        attempts = std::move(reader);
    }

    void Override(
        std::shared_ptr<const IDynamicDifficultyAdjustmentDataRetriverOverride> wanted) override {
        data = std::move(wanted);
    }

    std::shared_ptr<const IAttemptsSpawnData> GetAttemptsSpawnData(LevelDifficulty) const override {
        if (data) return data->GetAttemptsSpawnData();
        return std::make_shared<MockedSpawnData>();
    }

    std::shared_ptr<const IGoalDistanceSpawnData> GetGoalDistanceSpawnData(
        LevelDifficulty) const override {
        if (data) return data->GetGoalDistanceSpawnData();
        return std::make_shared<MockedSpawnData>();
    }

    std::shared_ptr<const ILevelAttemptsReader> attempts;
    std::shared_ptr<const IDynamicDifficultyAdjustmentDataRetriverOverride> data;
};
