// Spawns more of what the goals need, depending on how often the player has tried the level, and on
// how far they're behind in this attempt. Ends when the last goal is reached.
#pragma once
#include "IDynamicDifficultyAdjustment.h"
#include "foundation/events/event.h"

#include <utility>
#include <vector>

class MovesTracker;
struct IGoalsTracker;
struct IRandom;

struct DynamicDifficultyAdjusmentPieceIds final : IDynamicDifficultyAdjusmentPieceIds {
    std::string MainPieceId() const override { return "n"; }
};

struct MockedDynamicDifficultyAdjustmentListener final : IDynamicDifficultyAdjustmentListener {
    void Reset() override {}
    void SpawnerPickedForAdjustment(const Spawner&) override {}
    void CurrentGoalDistance(float) override {}
};

struct DynamicDifficultyAdjustmentServices {
    const IDynamicDifficultyAdjustmentDataRetriver& ddaDataRetriver;
    const ILevelAttemptsReader& levelAttemptsReader;
    const IDynamicDifficultyAdjusmentPieceIds& pieceIds;
    IDynamicDifficultyAdjustmentListener& ddaListener;
    IDynamicDifficultyAdjustmentEvents& events;
};

class DynamicDifficultyAdjustment final : public IDynamicDifficultyAdjustment {
public:
    DynamicDifficultyAdjustment(const DynamicDifficultyAdjustmentServices& services,
                                const SpawningConfiguration& spawningConfiguration,
                                IGameBoard& gameBoard, LevelDifficulty levelDifficulty);
    ~DynamicDifficultyAdjustment() override;

    float AdjustedSpawnWeight(const Spawner& spawner) const override;
    float NormalizedChanceForAllowingSpawnedPieceInFormation() const override;

private:
    using Additions = std::vector<std::pair<const Spawner*, float>>;

    void Initialize();
    void AdjustByAttempts();
    void AdjustByGoalDistance();
    void FindSpawnersToFocus(float addition, Additions& additions);
    void AddWeight(const Spawner& spawner, float addition, Additions& additions);
    void AdjustGoalDistanceWeights(int movesLeft);
    float GoalDistance(int movesLeft) const;
    int GoalsHealthLeft() const;

    const DynamicDifficultyAdjustmentServices services_;
    const SpawningConfiguration& spawningConfiguration_;
    IGoalsTracker& goalsTracker_;
    const MovesTracker& movesTracker_;
    const LevelDifficulty levelDifficulty_;
    const std::unique_ptr<IRandom> random_;
    Additions attemptsAdjustedWeightAdditions_, goalDistanceAdjustedWeightAdditions_;
    std::shared_ptr<const IGoalDistanceSpawnData> goalDistanceSpawnData_;  // null: not adjusted
    bool shouldAdjustBasedOnAttempts_ = false, allGoalsIsCompleted_ = false;
    float attemptsChanceToSpawnInFormation_ = 0, goalDistanceChanceToSpawnInFormation_ = 0;
    int maxGoalsHealth_ = 0;
    std::vector<Connection> connections_;
};
