// Draws each new piece from the level's spawners by their weights.
#pragma once
#include "ISpawningRules.h"
#include "SpawnCounters.h"
#include "SpawnedPieceColourAssignment.h"
#include "SpawnedPieceMaker.h"
#include "board/level/LevelBasicData.h"
#include "board/level/SpawningConfiguration.h"
#include "board/model/PieceTrackingList.h"

#include <deque>

// A declaration is enough for the pointers below, and keeps these headers out of all files that
// include this one.
struct IDynamicDifficultyAdjustment;
struct IScheduledPieces;

// In bonus levels, pieces keep coming where other levels stop.
class StandardSpawningRulesOverrider {
public:
    // Only a reference to the tracker is kept, also in copies of this object, so the tracker must
    // outlive the rules.
    StandardSpawningRulesOverrider(LevelType levelType, const MovesTracker& movesTracker)
        : isBonus_(levelType == LevelType::Bonus), movesTracker_(movesTracker) {}

    bool IgnoreStopWhenGoalReachedRules() const { return isBonus_; }
    bool IgnoreCompletedAllGoalRules() const { return isBonus_; }
    bool IgnoreStopWhenEnoughOnBoard() const { return isBonus_; }
    // In a bonus level, the additional top spawners have to wait until CurrentMoves is down to 0.
    // In other levels, completing the goals is enough.
    bool IgnoreAdditionalTopSpawnersAfterLevelComplete() const {
        return isBonus_ && movesTracker_.CurrentMoves() > 0;
    }

private:
    bool isBonus_;
    const MovesTracker& movesTracker_;
};

// Owns its random generator and the difficulty adjustment. The board, goals, settings and
// configuration are only referenced and must live longer.
class StandardSpawningRules final : public ISpawningRules {
public:
    StandardSpawningRules(IGameBoard& gameBoard, IGoalsTracker& goalsTracker,
                          const SpawningSettings& spawningSettings,
                          const SpawningConfiguration& spawningConfiguration,
                          StandardSpawningRulesOverrider overrider,
                          std::unique_ptr<IDynamicDifficultyAdjustment> dda);
    ~StandardSpawningRules() override;

    // True means that a spawner was picked, but the piece is null if it couldn't be created. On
    // false, the piece is left as it was.
    bool TrySpawnAt(const Cell& at, Piece*& piece) override;

private:
    // The result points into the level's configuration, the cell's overrides or
    // additionalTopSpawners_, and isn't owned by the caller.
    const Spawner* PickSpawner(const Cell& at);
    bool IsSpawnerEligible(const Spawner& spawner, const Cell& at) const;
    bool HasEnoughOnBoard(const Spawner& spawner, MatchColors colour) const;
    int CountTowardsGoal(const IGoalData& goal, const Spawner& spawner, MatchColors colour) const;
    void InitSpawnedPiece(const Spawner& spawner, Piece& piece);
    void AddTopSpawnersAfterCompletion();

    Pieces& pieces_;
    IGoalsTracker& goalsTracker_;
    const SpawningSettings& spawningSettings_;
    const SpawningConfiguration& spawningConfiguration_;
    const StandardSpawningRulesOverrider overrider_;
    // Must not be null, because it's used without a check.
    const std::unique_ptr<IDynamicDifficultyAdjustment> dda_;
    // Null if the board has no such system; then no scheduled pieces are counted.
    const IScheduledPieces* const scheduledPieces_;
    const std::unique_ptr<IRandom> random_;
    std::deque<Spawner> additionalTopSpawners_;  // mustn't move, because the counters point to them
    // Must stay above colourAssignment_, which receives a reference to it. Members are constructed
    // in the order of their declaration, not in that of the initialiser list.
    SpawnCounters spawnCounters_;
    SpawnedPieceColourAssignment colourAssignment_;
    const PieceCountTracker countTracker_;
    SpawnedPieceMaker pieceMaker_;
};
