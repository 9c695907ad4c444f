// Data for tests: how spawners change with the number of attempts and the distance to the goals.
#pragma once
#include "board/spawning/IDynamicDifficultyAdjustment.h"
#include "board/spawning/SpawnData.h"

struct AuthoredDifficulty final : IDynamicDifficultyAdjustmentDataRetriverOverride {
    // Adds nothing up to attempt "start", and the whole addition from attempt "cap" on.
    static AttemptsSpawnData ByAttempts(int start, int cap, float addition) {
        AttemptsSpawnData data;
        data.id = "gentle";
        data.startAfterAttempt = start;
        data.capAtAttempt = cap;
        data.weightMultiplierCurve = Curve::Linear(0, 0, 1, addition);
        data.allowSpawningPieceIntoFormationCurve = Curve::Linear(0, 0, 1, 0.5f);
        return data;
    }
    static GoalDistanceSpawnData ByDistance(int start, float addition) {
        GoalDistanceSpawnData data;
        data.id = "near";
        data.startAfterAttempt = start;
        data.weightMultiplierCurve = Curve::Linear(0, 0, 1, addition);
        return data;
    }

    std::shared_ptr<const IAttemptsSpawnData> GetAttemptsSpawnData() const override {
        return attempts;
    }
    std::shared_ptr<const IGoalDistanceSpawnData> GetGoalDistanceSpawnData() const override {
        return distance;
    }

    std::shared_ptr<const IAttemptsSpawnData> attempts = std::make_shared<MockedSpawnData>();
    std::shared_ptr<const IGoalDistanceSpawnData> distance = std::make_shared<MockedSpawnData>();
};
