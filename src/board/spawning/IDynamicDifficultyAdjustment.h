// Makes a level easier for players who struggle, by changing what it spawns.
#pragma once
#include "board/systems/fwd.h"
#include "foundation/events/event.h"

#include <memory>
#include <optional>
#include <string>

enum class LevelDifficulty;
struct IAttemptsSpawnData;
struct IGoalDistanceSpawnData;
struct LevelBasicData;
struct Spawner;
struct SpawningConfiguration;

struct IDynamicDifficultyAdjustment {
    virtual ~IDynamicDifficultyAdjustment() = default;
    virtual float AdjustedSpawnWeight(const Spawner& spawner) const = 0;

    // 1 or more: always.
    virtual float NormalizedChanceForAllowingSpawnedPieceInFormation() const = 0;
};

struct IDynamicDifficultyAdjustmentFactory {
    virtual ~IDynamicDifficultyAdjustmentFactory() = default;
    virtual std::unique_ptr<IDynamicDifficultyAdjustment> Create(
        const SpawningConfiguration& spawningConfiguration, IGameBoard& gameBoard,
        const LevelBasicData& levelData) = 0;
};

struct ILevelAttemptsReader {
    virtual ~ILevelAttemptsReader() = default;
    virtual int Attempts() const = 0;  // at the current level
};

struct ILevelAttemptsReaderRegistry {
    virtual ~ILevelAttemptsReaderRegistry() = default;
    // Replaces the previous reader.
    virtual void Register(std::shared_ptr<const ILevelAttemptsReader> reader) = 0;
};

// The ids of the data that adjusts levels of a given difficulty, if any.
struct IDynamicDifficultyAdjustmentDataIds {
    virtual ~IDynamicDifficultyAdjustmentDataIds() = default;
    virtual std::optional<std::string> TryFindAvailableAttemptsSpawnDataWithId(
        LevelDifficulty difficulty) const = 0;
    virtual std::optional<std::string> TryFindAvailableGoalDistanceSpawnDataWithId(
        LevelDifficulty difficulty) const = 0;
};

struct IDynamicDifficultyAdjusmentPieceIds {
    virtual ~IDynamicDifficultyAdjusmentPieceIds() = default;
    virtual std::string MainPieceId() const = 0;  // the ordinary piece
};

// Neither function may return null. Data that isn't enabled adjusts nothing.
struct IDynamicDifficultyAdjustmentDataRetriverOverride {
    virtual ~IDynamicDifficultyAdjustmentDataRetriverOverride() = default;
    virtual std::shared_ptr<const IAttemptsSpawnData> GetAttemptsSpawnData() const = 0;
    virtual std::shared_ptr<const IGoalDistanceSpawnData> GetGoalDistanceSpawnData() const = 0;
};

struct IDynamicDifficultyAdjustmentDataRetriver {
    virtual ~IDynamicDifficultyAdjustmentDataRetriver() = default;
    virtual void Override(
        std::shared_ptr<const IDynamicDifficultyAdjustmentDataRetriverOverride> data) = 0;
    virtual std::shared_ptr<const IAttemptsSpawnData> GetAttemptsSpawnData(
        LevelDifficulty difficulty) const = 0;
    virtual std::shared_ptr<const IGoalDistanceSpawnData> GetGoalDistanceSpawnData(
        LevelDifficulty difficulty) const = 0;
};

// Raised when a board starts.
struct IDynamicDifficultyAdjustmentEvents {
    Event<int> LevelAttempts;
    Event<const std::string&> ExposedToAttemptsDataId, ExposedToGoalDistanceDataId;
};

// Lets tools follow what is adjusted.
struct IDynamicDifficultyAdjustmentListener {
    virtual ~IDynamicDifficultyAdjustmentListener() = default;
    virtual void Reset() = 0;
    virtual void SpawnerPickedForAdjustment(const Spawner& spawner) = 0;
    virtual void CurrentGoalDistance(float distance) = 0;
};

// Gives a board access to everything that adjusts its level.
struct IDynamicDifficultyAdjustmentFacade {
    virtual ~IDynamicDifficultyAdjustmentFacade() = default;
    virtual int LevelAttempts() const = 0;
    virtual LevelDifficulty Difficulty() const = 0;  // of the latest board
    virtual void SetDifficulty(LevelDifficulty difficulty) = 0;
    virtual void CheckIfWeNeedToIgnore(const LevelData& levelData) = 0;  // call before each board
    virtual IDynamicDifficultyAdjustmentFactory* GetFactory() = 0;  // null: nothing is adjusted
    virtual IDynamicDifficultyAdjustmentEvents& GetEvents() = 0;
    virtual IDynamicDifficultyAdjustmentDataRetriver& GetDataRetriever() = 0;
    virtual ILevelAttemptsReaderRegistry& GetLevelAttemptsReaderRegistry() = 0;
};
